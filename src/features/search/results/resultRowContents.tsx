import { memo, useContext } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Spinner } from '@/core/ui/Spinner';
import { useColors } from '@/core/ui/theme';
import { PagingContext } from './resultRows';

export const TradableInstrumentsFooter = memo(function TradableInstrumentsFooter() {
  const translate = useTranslate();
  const { isLoading, onLoadMore } = useContext(PagingContext);
  return (
    <CoreView
      width="100%"
      alignItems="center"
      paddingTop={10}
      paddingHorizontal={DefaultScrollViewPadding}
      backgroundColor="mainBackground"
      testID="tradable-instruments-footer"
    >
      <CoreButton.SecondaryTiny text={translate('label.show-more')} loading={isLoading} onPress={onLoadMore} />
    </CoreView>
  );
});

export function LoadingRow() {
  const { text2 } = useColors();
  const translate = useTranslate();
  const { retry } = useContext(PagingContext);
  return (
    <CoreView height={60} alignItems="center" justifyContent="center">
      {retry ? <CoreButton.SecondaryTiny text={translate('UIControls.tryAgain')} onPress={retry} /> : <Spinner color={text2} />}
    </CoreView>
  );
}
