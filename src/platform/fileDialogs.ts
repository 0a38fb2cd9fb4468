/** Of the phone's camera app. */
export const needsCameraPermission: boolean = true;

/** What the customer chose in a dialog of the system. */
export const awaitDialog = <T>(answer: Promise<T>): Promise<T | undefined> => answer;
