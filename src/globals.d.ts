/** True in the web build only; false on the phone and in the phone app's browser form. */
declare const __WEB_BUNDLE__: boolean;

/** What scripts/pages makes of a page's sources before the app is bundled or tested. */
declare module '~/assets/pages/*.json' {
  export const body: string;
}
