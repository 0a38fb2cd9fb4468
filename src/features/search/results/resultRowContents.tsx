import { memo, useContext } from 'react';
import { ActivityIndicator } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { TradableFooterContext } from './resultRows';

export const TradableInstrumentsFooter = memo(function TradableInstrumentsFooter() {
  const { mainBackground } = useColors();
  const translate = useTranslate();
  const { isLoading, onLoadMore } = useContext(TradableFooterContext);
  return (
    <CoreView
      width="100%"
      alignItems="center"
      paddingTop={10}
      paddingHorizontal={DefaultScrollViewPadding}
      backgroundColor={mainBackground}
      testID="tradable-instruments-footer"
    >
      <CoreButton.SecondaryTiny text={translate('label.show-more')} disabled={isLoading} loading={isLoading} onPress={onLoadMore} />
    </CoreView>
  );
});

export const LoadingRow = () => (
  <CoreView height={60} justifyContent="center">
    <ActivityIndicator color={useColors().text2} />
  </CoreView>
);
