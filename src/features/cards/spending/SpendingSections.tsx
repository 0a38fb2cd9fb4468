import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ok } from '@/core/util/result';
import { useGetCardsCashbackSums } from '../cardTransactionsEndpoints';
import { useGetRoundUpsSettings } from '../roundUpsEndpoints';
import { CardsSpendingAnalysisSection } from './analysis/CardsSpendingAnalysisSection';
import { cardsCashbacksScreen } from './cashback/cardsCashbacksScreen';
import {
  cashbackInvestingOnboardingScreen,
  roundUpsDashboardScreen,
  spareChangeInvestingOnboardingScreen,
} from './round-ups/roundUpsScreens';

/** On the card's tab, beneath its payments: what they come to, give back and invest. */
export function SpendingSections() {
  const t = useTranslate();
  const { data: sums } = useGetCardsCashbackSums({});
  const format = useCurrencyFormatter('precision-2', sums?.currencyCode, 'exceptZero');
  const openCashbacks = useBoundScreenOpener(cardsCashbacksScreen.open);
  const behaviour = useIsDetached() ? 'reset' : 'push';
  return (
    <CoreView marginTop={25} gap={15}>
      <CardsSpendingAnalysisSection />
      <CoreView marginHorizontal={-DefaultScrollViewPadding}>
        <ListItem.RightArrow
          title={t('cards.cashback.title')}
          leftIcon="earn-interest-tab-fill-no"
          rightText={sums ? t('cards.cashback.this-month', { amount: format(sums.monthly) }) : undefined}
          rightTextColor={sums && sums.monthly > 0 ? 'positive' : undefined}
          bottomSeparator
          onPress={() => openCashbacks({}, { behaviour })}
          testID="open-cashbacks"
        />
        <RoundUpsRow type="SPARE_CHANGE" title={t('cards.round-ups.invest-spare-change.title')} icon="pies-fill-no" />
        <RoundUpsRow type="CASHBACK" title={t('cards.round-ups.invest-cashback.title')} icon="pies-fill-no" />
      </CoreView>
    </CoreView>
  );
}

const sourceUI = 'cards-dashboard';
const onboardingScreens = { SPARE_CHANGE: spareChangeInvestingOnboardingScreen, CASHBACK: cashbackInvestingOnboardingScreen };

function RoundUpsRow({ type, title, icon }: { type: RoundUpsSettingsType; title: string; icon: string }) {
  const t = useTranslate();
  const { data, isLoadingWithNoData } = useGetRoundUpsSettings({});
  const isOn = data?.find((settings) => settings.type === type)?.enabled;
  const open = async () => {
    // Nothing known isn't nothing there.
    const known = data ? ok(data) : await useGetRoundUpsSettings.execute({});
    if (!known.ok) return known.error.handle();
    const settings = known.data.find((candidate) => candidate.type === type);
    // What they have invested is there also once they are off.
    return settings
      ? roundUpsDashboardScreen.open({ sourceUI, roundUpsSettings: settings }, { strategy: 'modal' })
      : onboardingScreens[type].open({ sourceUI }, { strategy: 'modal' });
  };
  return (
    <ListItem.RightArrow
      title={title}
      leftIcon={icon}
      rightText={data ? (isOn ? t('cards.spend-and-invest.on') : t('cards.spend-and-invest.off')) : undefined}
      loading={isLoadingWithNoData}
      bottomSeparator={type === 'SPARE_CHANGE'}
      onPress={open}
      testID={`open-round-ups-${type}`}
    />
  );
}
