import { type ComponentType, memo } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { viewOnlyInstrumentsInfoFlyout } from '@/features/instruments/instrumentViewOnlyFlyout';

const explain = () => {
  Keyboard.dismiss();
  void viewOnlyInstrumentsInfoFlyout.open();
};

export const SearchResultsViewOnlySectionHeader = memo(function SearchResultsViewOnlySectionHeader({
  BottomSeparator,
}: {
  BottomSeparator?: ComponentType;
}) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} backgroundColor="mainBackground">
      <CoreView borderBottomWidth={BottomSeparator ? 0 : StyleSheet.hairlineWidth} borderColor="stroke">
        <TavoHeader
          variant="group"
          title={translate('instrument.issue.VIEW_ONLY.title')}
          rightIcon
          iconProps={{ name: 'info-small', size: 16, color: 'text1', onPress: explain }}
          style={{ paddingHorizontal: 0 }}
        />
      </CoreView>
      {BottomSeparator && <BottomSeparator />}
    </CoreView>
  );
});
