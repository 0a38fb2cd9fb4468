import { appLocalStorage } from '@/core/storage/appLocalStorage';

/** Lets the app log in again without the password. */
export const getLoginToken = (): string | null | undefined => appLocalStorage.get('loginToken');
export const getHasLoginToken = (): boolean => Boolean(getLoginToken());
