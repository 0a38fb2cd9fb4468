const { withMainActivity } = require('expo/config-plugins');

/** What the activity has, and what it becomes. */
const changes = [
  [
    'class MainActivity : ReactActivity() {',
    `class MainActivity : ReactActivity() {
  /** Where it comes before the app's code does, that asks for it here. */
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
  ],
  [
    'super.onCreate(null)',
    `// Android has ended the app meanwhile, or the phone has started anew: what once opened it has been followed.
    val isFromHistory = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) setIntent(android.content.Intent(this, javaClass))
    super.onCreate(null)`,
  ],
  [
    'if (Build.VERSION.SDK_INT <= Build.VERSION_CODES.R) {',
    `// Opened by a link, Android would end the activity here, and the app's code wouldn't hear of the next one.
      if (Build.VERSION.SDK_INT <= Build.VERSION_CODES.R || intent.action == android.content.Intent.ACTION_VIEW) {`,
  ],
];

/**
 * For an app that Android ended in the background. A link that starts it again was lost, and without one, the link or push by which it
 * had been opened was followed a second time.
 */
module.exports = function keepNewLinks(config) {
  return withMainActivity(config, (project) => {
    for (const [from, to] of changes) {
      const { contents } = project.modResults;
      if (!contents.includes(from) && !contents.includes(to)) throw new Error(`MainActivity has no ${from}`);
      if (!contents.includes(to)) project.modResults.contents = contents.replace(from, to);
    }
    return project;
  });
};
