import { appLocalStorage } from '@/core/storage/appLocalStorage';

/** Lets the app log in again without the password. */
export const getLoginToken = (): string | null | undefined => appLocalStorage.get('loginToken');
export const getHasLoginToken = (): boolean => Boolean(getLoginToken());
export const setLoginToken = (token: string): Promise<void> => appLocalStorage.set('loginToken', token);
export const deleteLoginToken = (): Promise<void> => appLocalStorage.resetToDefault('loginToken');
