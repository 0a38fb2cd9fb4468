import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

type Card = { cardId: number };

export const cardSetPinScreen = registerScreen<Card>({
  id: 'cardSetPin',
  header: { getTitle: (translate) => translate('cards.pin.title') },
  layouts: LayoutPresets.SingleColumn(['cardSetPinSuccess']),
  content: lazy(() => import('./SetPinScreenContent').then((module) => module.SetPinScreenContent)),
});

export const cardSetPinSuccessScreen = registerScreen({
  id: 'cardSetPinSuccess',
  header: { getLabel: (translate) => translate('cards.set-pin-successfully.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./PinSuccessScreenContents').then((module) => module.SetPinSuccessScreenContent)),
});

export const cardViewPinScreen = registerScreen<Card>({
  id: 'cardViewPin',
  header: { getTitle: (translate) => translate('cards.pin.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./ViewPinScreenContent').then((module) => module.ViewPinScreenContent)),
});

export const cardChangePinScreen = registerScreen<Card>({
  id: 'cardChangePin',
  header: { getTitle: (translate) => translate('cards.pin.change') },
  layouts: LayoutPresets.SingleColumn(['cardChangePinSuccess']),
  content: lazy(() => import('./SetPinScreenContent').then((module) => module.ChangePinScreenContent)),
});

export const cardChangePinSuccessScreen = registerScreen({
  id: 'cardChangePinSuccess',
  header: { getLabel: (translate) => translate('cards.change-pin-success.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./PinSuccessScreenContents').then((module) => module.ChangePinSuccessScreenContent)),
});

/** For whoever leaves without a PIN. */
export const setCardPinNowFlyout = registerFlyout<{ onContinueWithoutPin: () => void }>({
  id: 'setCardPinNow',
  content: lazy(() => import('./SetCardPinNowFlyoutContent').then((module) => module.SetCardPinNowFlyoutContent)),
});
