import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getStoredLogIn, inSessionTurn, storeLogIn } from '@/store/customer/storedLogIn';

/** Lets the app log in again without the password. */
export const getLoginToken = (): string | null | undefined => appLocalStorage.get('loginToken');
export const getHasLoginToken = (): boolean => Boolean(getLoginToken());

/** For a customer whom the service has just taken on: the next log-in goes by it. */
export const setLoginToken = (token: string): Promise<void> => inSessionTurn(() => storeLogIn(getStoredLogIn(), token));
