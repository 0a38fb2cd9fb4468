import { useTranslate } from '@/core/l10n/useTranslate';
import { CircularRedWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** For a pie whose plan has nothing to pay it. */
export function PiesAddPaymentMethodButton(props: Pick<CoreButtonProps, 'onPress' | 'loading' | 'marginTop'>) {
  const text = useTranslate()('UIControls.addPaymentMethod');
  return (
    <CoreButton.SecondarySmall {...props} aria-label={text} testID="pies-add-payment-method">
      <CoreView flexDirection="row" alignItems="center" gap={8}>
        <CircularRedWarningIcon />
        <CoreText.DescriptionRegular weight={500} color="brand" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
          {text}
        </CoreText.DescriptionRegular>
      </CoreView>
    </CoreButton.SecondarySmall>
  );
}
