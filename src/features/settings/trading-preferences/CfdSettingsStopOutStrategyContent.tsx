import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useChoice } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import {
  useCfdAccountInfoStopOutStrategy,
  useGetCfdStopOutStrategyValues,
  useSetCfdStopOutStrategy,
} from '@/features/trading/cfdAccountInfo';

export function CfdSettingsStopOutStrategyContent() {
  const translate = useTranslate();
  const current = useCfdAccountInfoStopOutStrategy();
  const { data, error, isLoading, refresh } = useGetCfdStopOutStrategyValues({});
  const { pending, choose } = useChoice(
    current,
    (stopOutStrategy: string) => useSetCfdStopOutStrategy.execute({ body: { stopOutStrategy } }),
    (result) => !result.ok && result.error.handle(),
  );
  if (!data) return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader indicatorSize="large" />;
  return (
    <CoreScrollView>
      <CoreText.ContentLight color="text2" padding={DefaultScrollViewPadding} paddingTop={10}>
        {translate('settings.stop-out-strategy.explanation')}
      </CoreText.ContentLight>
      {data.stopOutStrategyValues.map((strategy, index, all) => (
        <ListItem.Master
          key={strategy}
          id={strategy}
          leftColumn
          title={translate(`settings.stop-out-strategy.${strategy}.title`) ?? writeOutCode(strategy)}
          rightText={strategy === data.defaultStopOutStrategy ? translate('label.default-option') : undefined}
          selected={strategy === current}
          loading={strategy === pending}
          onPress={(id) => void choose(id)}
          bottomSeparator={index < all.length - 1}
          testID={`stop-out-strategy-${strategy}`}
        />
      ))}
    </CoreScrollView>
  );
}
