/** True in the web build only; false on the phone and in the phone app's browser form. */
declare const __WEB_BUNDLE__: boolean;
