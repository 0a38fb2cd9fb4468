import { createAction } from '@reduxjs/toolkit';
import { dispatch } from '@/core/centralStore/centralStore';
import type { Translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getAccountName } from '@/store/account/leftAccount';
import { getAccountType } from '@/store/customer/customer';

/** Asks whether the customer has agreed to trade outside the regular hours, which holds for their keys too. */
export const publicApiTokenDetailsOpened = createAction('settings/publicApiTokenDetailsOpened');

/** A key acts on the account in which it was made, and on no other. */
const getDescription = (translate: Translate) =>
  [getAccountName(), getAccountType() === 'DEMO' && translate('SingleLogin.practice')].filter(Boolean).join(' • ');

/** The customer's keys. It and a key's details stand among the settings. */
export const settingsPublicApiScreen = registerScreen({
  id: 'settingsPublicApiScreen',
  header: { getLabel: (t) => t('public-api.title'), getDescription },
  content: lazy(() => import('./SettingsPublicApiScreenContent').then((module) => module.SettingsPublicApiScreenContent)),
});

export type PublicApiTokenDetailsParams = {
  tokenId: string;
  tokenName: string;
  /** Known from the list. */
  tokenCreatedAt?: string;
  /** Only right after the key was made. */
  tokenSecretKey?: string;
};

export const publicApiTokenDetails = registerScreen<PublicApiTokenDetailsParams>({
  id: 'publicApiTokenDetails',
  header: {
    getLabel: (_translate, { tokenName }) => tokenName,
    getDescription,
    buttons: [lazy(() => import('./DeletePublicApiTokenButton').then((module) => module.DeletePublicApiTokenButton))],
  },
  onWillOpen: () => dispatch(publicApiTokenDetailsOpened()),
  content: lazy(() => import('./PublicApiTokenDetailsScreenContent').then((module) => module.PublicApiTokenDetailsScreenContent)),
});

export type GenerateTokenParams = {
  /** Shows the new key among the settings, whatever covers them by then. */
  openDetails?: (details: PublicApiTokenDetailsParams) => unknown;
};

export const settingsPublicApiGenerateTokenScreen = registerScreen<GenerateTokenParams>({
  id: 'settingsPublicApiGenerateToken',
  header: { getTitle: (t) => t('public-api.generate-token.title'), getDescription },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async () => ({ continue: await (await import('./prepareNewKey')).prepareNewKey() }),
  content: lazy(() =>
    import('./SettingsPublicApiGenerateTokenScreenContent').then((module) => module.SettingsPublicApiGenerateTokenScreenContent),
  ),
});

/** What a secret key is, and why it is shown once. */
export const publicApiSecretKeyFlyout = registerFlyout({
  id: 'publicApiSecretKey',
  header: {},
  getLabel: (t) => t('public-api.token-details.secret-key'),
  content: lazy(() => import('./PublicApiSecretKeyFlyoutContent').then((module) => module.PublicApiSecretKeyFlyoutContent)),
});

/** Answers true once the customer has agreed, and the service knows it. */
export const risksOfApiTradingFlyout = registerFlyout<{}, true>({
  id: 'risksOfApiTrading',
  getLabel: (t) => t('public-api.risks.title'),
  content: lazy(() => import('./RisksOfApiTradingFlyoutContent').then((module) => module.RisksOfApiTradingFlyoutContent)),
});
