import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { continuePress } from '@/core/util/unansweredPresses';
import { useGetComplexInstrumentsPendingAppropriatenessTests } from './complexInstrumentsEndpoints';

/** Reminds of the tests without which the customer may soon buy no more of what they hold. */
export function EquityPortfolioTabComplexInstrumentsAppropriatenessTests() {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan');
  const { data } = useGetComplexInstrumentsPendingAppropriatenessTests({});
  const formatEnd = (deadline: string | undefined) => {
    const date = readDayOrMoment(deadline);
    return date && translate('complex-instrument.reminder.description', { date: formatDate(date) });
  };
  if (!data?.expiringTests.length) return null;
  return (
    <CoreView marginHorizontal={20} marginVertical={10} borderRadius={20} overflow="hidden" backgroundColor="altBackground">
      {data.expiringTests.map(({ testType, deadline, cooldownUntil }, index) => (
        <ListItem.RightArrow
          key={testType}
          title={translate('complex-instrument.reminder.title', { name: translate(`complex-instrument.name.${testType}`) ?? '' })}
          description={formatEnd(deadline)}
          bottomSeparator={index < data.expiringTests.length - 1}
          onPress={async () => {
            const { complexInstrumentsAppropriatenessTest } = await continuePress(import('./complexInstrumentsAppropriatenessTest'));
            const testMetadata = { sourceUI: 'portfolio', testType, deadline };
            const result = await complexInstrumentsAppropriatenessTest.startTest({
              testMetadata,
              cooldown: cooldownUntil,
              withGlobalLoader: true,
            });
            if (!result.ok) result.error.handle();
          }}
        />
      ))}
    </CoreView>
  );
}
