import type { ReactNode } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SliderWithInput, type SliderWithInputProps } from '@/core/ui/slider/SliderWithInput';
import { useColors } from '@/core/ui/theme';

const BOX_WIDTH = 76;
const BOX_HEIGHT = 40;
/** Above and beneath the field, in a row as high as the others. */
const ROOM = 17;

/** What one of many gets, where `ShareSlider` can take its place. */
export function ShareBox({ share, ...press }: { share: number; onPress?: () => void; testID?: string }) {
  const formatShare = usePercentFormatter('range-precision', 0, 2);
  return (
    <CoreView
      width={BOX_WIDTH}
      height={BOX_HEIGHT}
      borderRadius={10}
      alignItems="center"
      justifyContent="center"
      backgroundColor="altBackground"
      {...press}
    >
      <CoreText.ContentStrong plain monospacedDigits numberOfLines={1} adjustsFontSizeToFit>
        {formatShare(share)}
      </CoreText.ContentStrong>
    </CoreView>
  );
}

type Props = Pick<SliderWithInputProps, 'onSlidingStart' | 'onSlidingComplete' | 'parentScrollViewRef' | 'testID'> & {
  /** In percent, like the value. */
  steps: SliderWithInputProps['steps'];
  value: number;
  onChange: (percent: number | undefined) => void;
  onBlur?: () => void;
  label: string;
  /** Whose share it is, beside the field. */
  children: ReactNode;
};

/** A row whose share is being set: in its field, or with the slider beneath. */
export function ShareSlider({ label, onBlur, children, ...props }: Props) {
  const colors = useColors();
  return (
    <SliderWithInput
      {...props}
      layout="vertical"
      amountInputProps={{
        percent: true,
        maximumIntegerDigits: 3,
        maximum: 100,
        minimumFractionDigits: 0,
        maximumFractionDigits: 2,
        fontSize: 17,
        fontWeight: 450,
        color: 'brand',
        height: BOX_HEIGHT - 2,
        scalingThresholds: [[6, 0.85]],
        'aria-label': label,
        onBlur,
        style: { width: BOX_WIDTH, borderWidth: 1, borderRadius: 10, borderColor: colors.brand, backgroundColor: colors.mainBackground },
      }}
      renderVerticalLayoutLeftContent={() => children}
      isLeftContentWide
      sliderContainerMarginTop={ROOM}
      sliderContainerHeight={40}
      sliderPaddingBottom={12}
      style={{ paddingHorizontal: 20, paddingTop: ROOM }}
    />
  );
}
