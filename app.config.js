/** app.json, the number of this build, and the links that a phone hands to it. */
module.exports = ({ config }) => {
  const { WEB_BUNDLE, EXPO_PUBLIC_SERVICE_URL, EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES } = process.env;
  // Browsers repeat a write by themselves when its connection breaks. Only its key keeps the service from booking it again.
  if (WEB_BUNDLE === 'true' && EXPO_PUBLIC_SERVICE_URL && !/^(true|false)$/.test(EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES)) {
    throw new Error(
      'Does the service let pages send an Idempotency-Key? Set EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES to true, or to false: then one press may pay twice.',
    );
  }
  const { EXPO_PUBLIC_APP_VARIANT: variant, EXPO_PUBLIC_WEBSITE_URL: website, BUILD_NUMBER: buildNumber = '1' } = process.env;
  const scheme = process.env[variant === 'internal' ? 'EXPO_PUBLIC_INTERNAL_DEEP_LINK_SCHEME' : 'EXPO_PUBLIC_DEEP_LINK_SCHEME'];
  const host = website && new URL(website).host;
  return {
    ...config,
    scheme: scheme ?? config.scheme,
    ios: {
      ...config.ios,
      // A store takes each number once.
      buildNumber,
      // The website's apple-app-site-association has to name the app under both. By the second, a page over the app leads back to it.
      ...(host && { associatedDomains: [`applinks:${host}`, `webcredentials:${host}`] }),
    },
    android: {
      ...config.android,
      versionCode: Number(buildNumber),
      ...(host && {
        intentFilters: [{ action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data: [{ scheme: 'https', host }] }],
      }),
    },
  };
};
