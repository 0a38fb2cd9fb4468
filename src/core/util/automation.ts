/** True while a test drives the app: no crash reports, and animations take no time. */
export const isRunningInPlaywrightEnvironment = (): boolean => typeof navigator === 'object' && navigator.webdriver === true;
