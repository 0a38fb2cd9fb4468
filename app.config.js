/** Where a build for a real service leaves one out, that part of it would ask the local one. */
const neededAddresses = ['WEBSITE', 'HELP_DESK', 'SUPPORT_UPLOADS', 'STORY_MEDIA', 'STORY_MEDIA_FALLBACK', 'PROMO_REWARD_TERMS'];

function checkAddresses({ EXPO_PUBLIC_SERVICE_URL: service, EXPO_PUBLIC_INTERNAL_SERVICE_URL: internal = service, ...rest }) {
  if (!service) {
    if (rest.BUILD_NUMBER || (rest.NODE_ENV === 'production' && rest.LOCAL_SERVICE !== 'true')) {
      throw new Error(
        'A release needs its service: set EXPO_PUBLIC_SERVICE_URL. To try one with the local service, set LOCAL_SERVICE=true and no BUILD_NUMBER.',
      );
    }
    return;
  }
  const missing = neededAddresses.map((name) => `EXPO_PUBLIC_${name}_URL`).filter((name) => !rest[name]);
  if (missing.length > 0) throw new Error(`A build for a real service also needs ${missing.join(', ')}.`);
  if (![service, internal].every((address) => address.includes('live'))) {
    throw new Error(
      'The service’s address must have a "live": practice money has "demo" in its place, and would be real money’s without it.',
    );
  }
}

/** app.json, the number of this build, and the links that a phone hands to it. */
module.exports = ({ config }) => {
  const { WEB_BUNDLE, EXPO_PUBLIC_SERVICE_URL, EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES } = process.env;
  checkAddresses(process.env);
  // Browsers repeat a write by themselves when its connection breaks. Only its key keeps the service from booking it again.
  if (WEB_BUNDLE && EXPO_PUBLIC_SERVICE_URL && !/^(true|false)$/.test(EXPO_PUBLIC_TAKES_KEYS_FROM_PAGES)) {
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
