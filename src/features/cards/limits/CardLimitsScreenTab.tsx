import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Promo } from '@/core/ui/components/Promo';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { OwnCardLimitType } from '../cardSchemas';
import { useGetCardsLimits } from '../cardsEndpoints';
import { useGetCardsAtmWithdrawalTerms } from '../cardTransactionsEndpoints';
import { CardLimitsItem } from './CardLimitsItem';
import type { CardLimitsTab } from './cardLimitsScreen';
import { CardWithdrawalLimitItem, isWithdrawalLimitHighlighted } from './CardWithdrawalLimitItem';

const CardLimitsScreenTransactionsTab = () => <CardLimitsItemList limitTypes={['DAILY', 'MONTHLY', 'SINGLE']} />;

function CardLimitsScreenAtmWithdrawalsTab() {
  const t = useTranslate();
  const formatPercent = usePercentFormatter('max-precision', 2);
  const limits = useGetCardsLimits({}).data;
  const terms = useGetCardsAtmWithdrawalTerms({}).data;
  return (
    <>
      <CardWithdrawalLimitItem />
      <CardLimitsItemList limitTypes={['DAILY_ATM', 'MONTHLY_ATM', 'SINGLE_ATM']} shouldFadeContent />
      <HorizontalSeparator />
      <CoreAnimations.FadeInOut condition={!!terms}>
        {limits && terms && (
          <CardLimitsItem
            type="ATM_FEE_FREE_WITHDRAWAL"
            currencyCode={limits.currencyCode}
            limit={limits.limits.find(({ type }) => type === 'ATM_FEE_FREE_WITHDRAWAL')}
            finePrint={t('cards.card-limits.free-withdrawal-description', { fee: formatPercent(terms.feePercentage / 100) })}
          />
        )}
      </CoreAnimations.FadeInOut>
    </>
  );
}

function CardLimitsScreenMoneyTransfersTab() {
  const t = useTranslate();
  return (
    <>
      <Promo
        size="tiny"
        id="card-limits-money-transfers"
        text={t('cards.card-limits.money-transfers-description')}
        TextComponent={CoreText.DescriptionLight}
        marginBottom={10}
      />
      <CardWithdrawalLimitItem />
      <CardLimitsItemList limitTypes={['DAILY_MONEY_TRANSFER', 'MONTHLY_MONEY_TRANSFER', 'SINGLE_MONEY_TRANSFER']} shouldFadeContent />
    </>
  );
}

const contents = {
  TRANSACTIONS: CardLimitsScreenTransactionsTab,
  ATM_WITHDRAWALS: CardLimitsScreenAtmWithdrawalsTab,
  MONEY_TRANSFERS: CardLimitsScreenMoneyTransfersTab,
};

export function CardLimitsScreenTab({ tab }: { tab: CardLimitsTab }) {
  const Content = contents[tab];
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding}>
      <Content />
    </CoreView>
  );
}

type ListProps = { limitTypes: readonly OwnCardLimitType[]; shouldFadeContent?: boolean };

function CardLimitsItemList({ limitTypes, shouldFadeContent = false }: ListProps) {
  const { data } = useGetCardsLimits({});
  const faded = shouldFadeContent && isWithdrawalLimitHighlighted(data?.limits);
  return (
    <CoreView opacity={faded ? 0.5 : 1}>
      {limitTypes.map((type, index) => (
        <CoreView key={type}>
          {index > 0 && <HorizontalSeparator />}
          <CardLimitsItem
            type={type}
            currencyCode={data?.currencyCode}
            limit={data?.limits.find((limit) => limit.type === type)}
            faded={faded}
          />
        </CoreView>
      ))}
    </CoreView>
  );
}
