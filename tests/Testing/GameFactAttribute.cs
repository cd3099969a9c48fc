using Xunit;
using Xunit.Sdk;

namespace Testing;

/// <summary>A test that runs on a thread of its own, so that all state of the game begins fresh.</summary>
[XunitTestCaseDiscoverer("Testing.GameFactDiscoverer", "Testing")]
public sealed class GameFactAttribute : FactAttribute;

/// <summary>A table of cases, each on a thread of its own.</summary>
[XunitTestCaseDiscoverer("Testing.GameTheoryDiscoverer", "Testing")]
public sealed class GameTheoryAttribute : TheoryAttribute;
