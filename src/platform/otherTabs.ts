/** Whether something else may change what this app has stored. */
export const hasOtherTabs: boolean = false;

/** Reports what the app's other tabs tell about `subject`, and returns what tells them something. A phone has none. */
export const openTabChannel =
  <Message>(_onMessage: (message: Message) => void, _subject?: string): ((message: Message) => void) =>
  () => {};

/** Only one that a page has opened can be closed. */
export const closeThisTab = (): void => {};
