/*
 * Each update stamps the contacts that it finds with a new round number, then Tell goes through
 * the list: a contact with an older stamp has ended, and one still marked new has just begun.
 * Listeners are called only after all bodies have been searched.
 */
namespace Engine;

/// <summary>Remembers which bodies stand in which triggers and tells the triggers' listeners of every change, once a frame.</summary>
sealed class TriggerContacts
{
    readonly List<Contact> contacts = [];
    readonly List<Collider> found = [];
    readonly Action<Component> enter, leave;
    int round;

    /// <summary>Who comes or goes just now.</summary>
    Collider? visitor;

    public TriggerContacts()
    {
        // The delegates are built once and are given just the listener, so they take the other
        // collider from visitor, which must be set before each call.
        enter = listener => ((ITriggerListener)listener).OnEntered(visitor!);
        leave = listener => ((ITriggerListener)listener).OnLeft(visitor!);
    }

    public void Update(Physics physics, List<RigidBody> bodies)
    {
        round++;
        for (var i = 0; i < bodies.Count; i++)
        {
            // A body whose collider isn't running gets no new stamps, so its contacts end in this
            // same round.
            if (bodies[i].Collider is not { IsRunning: true } collider)
                continue;

            physics.FindTriggers(collider, found);
            for (var j = 0; j < found.Count; j++)
                Note(found[j], collider);
        }

        Tell();
    }

    void Note(Collider trigger, Collider other)
    {
        if (trigger.Object == other.Object)
            return;

        for (var i = 0; i < contacts.Count; i++)
        {
            if (contacts[i].Trigger == trigger && contacts[i].Other == other)
            {
                contacts[i] = contacts[i] with { Round = round };
                return;
            }
        }

        contacts.Add(new Contact(trigger, other, round, true));
    }

    void Tell()
    {
        for (var i = 0; i < contacts.Count; i++)
        {
            var contact = contacts[i];
            if (contact.Round != round)
            {
                // Stepping back keeps the next contact from being skipped: after removing index 2,
                // the old 3 stands at 2. A trigger that no longer runs loses the contact without a
                // call.
                contacts.RemoveAt(i--);
                if (contact.Trigger.IsRunning)
                    Tell(contact, leave);
            }
            else if (contact.IsNew)
            {
                // The local contact is a copy, so the cleared mark must be written back, or the
                // entry would be told again next frame.
                contacts[i] = contact with { IsNew = false };
                Tell(contact, enter);
            }
        }
    }

    void Tell(Contact contact, Action<Component> call)
    {
        visitor = contact.Other;
        var components = contact.Trigger.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is ITriggerListener && components[i].IsRunning)
                Lifecycle.Guard(components[i], call);
        }
    }

    readonly record struct Contact(Collider Trigger, Collider Other, int Round, bool IsNew);
}
