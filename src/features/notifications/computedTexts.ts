/** The service names the rest. */
export const computedTexts = {
  'PushNotification.{}': [],
};
