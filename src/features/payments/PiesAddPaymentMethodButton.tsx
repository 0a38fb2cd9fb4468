import { useTranslate } from '@/core/l10n/useTranslate';
import { CircularRedWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';

/** For a pie whose plan has nothing to pay it. */
export function PiesAddPaymentMethodButton(props: Pick<CoreButtonProps, 'onPress' | 'loading' | 'marginTop'>) {
  const text = useTranslate()('UIControls.addPaymentMethod');
  return (
    <CoreButton.SecondarySmall {...props} aria-label={text} testID="pies-add-payment-method">
      <CoreRow gap={8}>
        <CircularRedWarningIcon />
        <CoreText.DescriptionRegular weight={500} color="brand" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
          {text}
        </CoreText.DescriptionRegular>
      </CoreRow>
    </CoreButton.SecondarySmall>
  );
}
