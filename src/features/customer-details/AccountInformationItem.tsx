import { useTranslate } from '@/core/l10n/useTranslate';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { LogobadgeTypeWarningImage } from '@/core/ui/images/badgeImages';
import { Loader } from '@/core/ui/Loader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import type { PersonalDetailsItemStatus } from './settingsDetails';

export type AccountInformationItemProps = {
  keyText: string;
  valueText: string;
  /** "warning": the customer has to add or change it. */
  status: PersonalDetailsItemStatus;
  onPress?: () => unknown;
  isLoading?: boolean;
  bottomSeparator?: boolean;
  copyOnLongPress?: boolean;
  testID?: string;
};

/** One detail of the customer, and whether they can change it. */
export function AccountInformationItem({
  keyText,
  valueText,
  status,
  onPress,
  isLoading = false,
  bottomSeparator,
  copyOnLongPress,
  testID,
}: AccountInformationItemProps) {
  const colors = useColors();
  const translate = useTranslate();
  const isMissing = status === 'warning';
  return (
    <CoreView
      testID={testID}
      minHeight={70}
      paddingLeft={DefaultScrollViewPadding}
      backgroundColor={isMissing ? 'highlightWarning' : undefined}
      // A long press copies: nothing to light up for.
      hoverPressBaseColor={onPress && 'hover'}
      noPressFeedback={!onPress}
      onPress={onPress}
      onLongPress={copyOnLongPress ? () => copyToClipboard(valueText) : undefined}
      disabled={isLoading}
      aria-busy={isLoading}
    >
      <CoreRow flex={1} gap={10} paddingRight={DefaultScrollViewPadding} paddingVertical={12}>
        <CoreView flex={1} gap={2}>
          <CoreText.DescriptionLight lineHeight="compact" color={isMissing ? 'text1' : 'text2'}>
            {keyText}
          </CoreText.DescriptionLight>
          <CoreText.ContentLight plain lineHeight="compact" color={isMissing ? 'warning' : 'text1'}>
            {valueText}
          </CoreText.ContentLight>
          {status === 'pending' && <CoreText.Caption color="text2">{translate('personal-details.item.pending')}</CoreText.Caption>}
        </CoreView>
        {isMissing && <LogobadgeTypeWarningImage />}
        {isLoading ? (
          <Loader flex="unset" indicatorSize="small" indicatorColor={colors.text2} />
        ) : (
          onPress && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
        )}
      </CoreRow>
      {bottomSeparator && !isMissing && <HorizontalSeparator />}
    </CoreView>
  );
}
