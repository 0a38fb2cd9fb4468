/*
 * Opens the list editor for accounts that are ready to trade; others get the onboarding progress,
 * forced open and marked as coming from 'edit-home'.
 */
import { getIsAccountReadyToTrade } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { editHomeScreen } from './editHomeScreen';

export function openEditHomeScreen(): void {
  if (getIsAccountReadyToTrade()) void editHomeScreen.open({});
  else accountProgress.open({ sourceUI: 'edit-home', forceOpen: true });
}
