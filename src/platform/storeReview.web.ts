/** No store has brought the page. */
export const requestStoreReview = async (): Promise<boolean> => false;
