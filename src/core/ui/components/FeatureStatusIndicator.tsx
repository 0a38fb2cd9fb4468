import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '../CoreText';
import { CoreRow, type CoreViewProps } from '../CoreView';
import { TavoCircle } from '../TavoCircle';

const statuses = {
  on: { color: 'positive', label: 'UIControls.on' },
  paused: { color: 'negative', label: 'label.paused' },
  off: { color: 'stroke', label: 'UIControls.off' },
} as const;

const sizes = { regular: { fontSize: 15, lineHeight: 20 }, big: { fontSize: 17, lineHeight: 30 } };

type Props = CoreViewProps & { status: keyof typeof statuses; size?: keyof typeof sizes; underline?: boolean };

/** Says whether a feature is on, paused or off. */
export const FeatureStatusIndicator = memo(function FeatureStatusIndicator({
  status,
  size = 'regular',
  underline,
  testID,
  ...props
}: Props) {
  const translate = useTranslate();
  const { color, label } = statuses[status];
  return (
    <CoreRow {...props}>
      <TavoCircle filled size={8} color={color} />
      <CoreText.Master
        {...sizes[size]}
        weight={400}
        color="text1"
        marginLeft={5}
        underline={underline}
        textDecorationColor="underlineNeutral"
        testID={testID}
      >
        {translate(label)}
      </CoreText.Master>
    </CoreRow>
  );
});
