/*
 * Turns the footer type of the account on display into a title and a button, in one shape that
 * both the bar below and the app's header can take. Undefined means that there is nothing to
 * offer, and the frame then leaves the bar out.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ActivateAccountLocalizationKeyByTradingType } from '@/features/accounts/activateAccountTexts';
import { useSwitchSubSystem } from '@/features/accounts/useSwitchSubSystem';
import { useAccountTradingType, useIsCustomerRejected } from '@/store/customer/customer';
import { customerCallbacks } from '@/store/customer/customerCallbacks';
import { useMainTabBarFooterType } from '@/store/customer/mainTabBarFooterType';

export type CallToAction = {
  type: 'practice' | 'set-up';
  title?: string;
  /** Absent while there is nothing to go to. */
  button?: { text?: string; onPress: () => void };
};

/** What the account on display lacks: real money, or what makes it ready to trade. Nothing for most accounts. */
export function useCallToAction(): CallToAction | undefined {
  const translate = useTranslate();
  // Gives the table of button texts a key also while no trading type is known.
  const tradingType = useAccountTradingType() ?? 'UNKNOWN';
  const isRejected = useIsCustomerRejected();
  const type = useMainTabBarFooterType();
  // Called before the branch, as hooks have to run on each render. Without a real account to go to
  // it gives undefined, and the practice title then stands without a button.
  const switchSubSystem = useSwitchSubSystem('primary-action-footer');
  if (type === 'switch-to-real-money') {
    return {
      type: 'practice',
      title: translate('SingleLogin.practiceMoney'),
      button: switchSubSystem && { text: translate('SingleLogin.useRealMoney'), onPress: switchSubSystem },
    };
  }
  // A rejected customer reads other texts, but the press leads to the same place.
  return type === 'open-account-progress'
    ? {
        type: 'set-up',
        title: translate(isRejected ? 'identity-verification.rejected.title' : 'main-tabs.setUpAccount'),
        button: {
          text: translate(isRejected ? 'UIControls.learnMore' : ActivateAccountLocalizationKeyByTradingType[tradingType]),
          // The callback is looked up at the press and not at the render.
          onPress: () => customerCallbacks.openAccountProgress({ sourceUI: 'primary-action-footer' }),
        },
      }
    : undefined;
}
