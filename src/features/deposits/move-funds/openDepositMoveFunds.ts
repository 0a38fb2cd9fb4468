import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { showAlert } from '@/core/ui/components/alerts';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { followPress } from '@/core/util/unansweredPresses';
import { getAccountId } from '@/store/customer/customer';
import { ACCOUNTS_FUNDS_LIFE, type AccountFunds, useGetAccountsFunds } from '../moveFundsEndpoints';
import { depositMoveFundsScreen } from './depositMoveFundsScreens';
import { findSources } from './moveFundsProblem';

/** Pays in from another account of the customer: from the only one that can, or from the one that they choose. */
export const openDepositMoveFunds = (): Promise<void> => followPress(open);

async function open(isAbandoned: () => boolean): Promise<void> {
  const funds = await useGetAccountsFunds.execute({}, { staleAfterMs: ACCOUNTS_FUNDS_LIFE });
  if (isAbandoned()) return;
  if (!funds.ok) return funds.error.handle();
  const toAccount = funds.data[getAccountId() ?? 0];
  if (toAccount && !toAccount.supportsMoveFunds) {
    const tradingType = getAccountNameByTradingType(toAccount.tradingType);
    return showAlert({ title: translate('move-funds.not-allowed', { tradingType }) });
  }
  const sources = toAccount ? findSources(funds.data, toAccount.accountId) : [];
  if (!toAccount || sources.length === 0) return showAlert({ title: translate('move-funds.no-source') });
  const fromAccount = sources.length > 1 ? await chooseSource(sources) : sources[0];
  if (fromAccount && !isAbandoned()) await depositMoveFundsScreen.open({ fromAccount, toAccount });
}

async function chooseSource(sources: readonly AccountFunds[]): Promise<AccountFunds | undefined> {
  let chosen: AccountFunds | undefined;
  const languageCode = getCurrentTranslationLanguageCode();
  await ask(selectableList, {
    title: translate('move-funds.choose-source'),
    items: sources.map(({ accountId, tradingType, currency, freeForWithdraw }) => ({
      id: String(accountId),
      title: getAccountNameByTradingType(tradingType),
      description: translate('move-funds.free', {
        amount: NumberFormatters.localised.currency['precision-2'](languageCode, currency)(freeForWithdraw),
      }),
      testID: `move-funds-account-${tradingType}`,
    })),
    onItemSelect: (id) => (chosen = sources.find(({ accountId }) => String(accountId) === id)),
  });
  return chosen;
}
