/*
 * Shows one beneficiary in one of two forms: closed, with a box for the share, or open, with a
 * slider and a remove link. It keeps no state: opening, sliding, changing and removing are all
 * reported to the owner by callbacks, and the new values come back as props. Shares arrive as
 * fractions of 1 but are edited in percent, so the conversion on the way in happens here and the
 * one on the way back is left to the owner.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { round } from '@/core/util/rounding';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { ShareBox, ShareSlider } from '@/features/pies/ShareSlider';
import type { AccountBeneficiaryType } from '../beneficiarySchemas';
import { AccountBeneficiariesHoldingItemAvatar } from '../dashboard/AccountBeneficiariesHoldingItemAvatar';

/** In percent. */
const STEPS = getSliderStepsFromRanges({ min: 0, max: 100, ranges: [{ to: 100, step: 1 }] });

export type BeneficiarySliceAdjustableItemProps = {
  beneficiaryId: number;
  type: AccountBeneficiaryType;
  name: string;
  /**
   * Seen only while the row is closed; the remove link takes its place in the open one.
   */
  additionalInfo: string;
  /**
   * A fraction from 0 to 1, unlike the percent that `onSliceShareChange` reports.
   */
  allocation: number;
  /** Gives it its colour. */
  originalIndex: number;
  isOpen: boolean;
  /**
   * Gets the id to open this row, or undefined to close it. As the owner holds a single id,
   * opening one row closes another.
   */
  onOpenChange: (id: number | undefined) => void;
  parentScrollViewRef: ScrollViewRef;
  onSlidingStart: (id: number) => void;
  onSlidingComplete: () => void;
  /** From 0 to 100. */
  onSliceShareChange: (id: number, percent: number) => void;
  /**
   * Reports the press only; asking for confirmation is up to the owner.
   */
  onRemovePress: (id: number) => void;
};

/** Only the one whose share is set has a field and a slider. */
export function BeneficiarySliceAdjustableItem(props: BeneficiarySliceAdjustableItemProps) {
  const { beneficiaryId: id, name, additionalInfo, allocation, isOpen, onOpenChange, onSliceShareChange, onRemovePress } = props;
  const translate = useTranslate();
  // Shared by both forms, so that pressing the person opens a closed row and closes an open one.
  const who = (
    <CoreRow flex={1} onPress={() => onOpenChange(isOpen ? undefined : id)}>
      <AccountBeneficiariesHoldingItemAvatar
        allocation={allocation}
        type={props.type}
        pieChartColorIndex={props.originalIndex}
        marginVertical={5}
        marginRight={10}
      />
      <CoreView flex={1} marginRight={10} gap={1}>
        <CoreText.ContentRegular plain numberOfLines={2} lineHeight="compact">
          {name}
        </CoreText.ContentRegular>
        {isOpen ? (
          <CoreText.DescriptionLight
            color="text2"
            lineHeight="compact"
            textDecorationLine="underline"
            alignSelf="flex-start"
            onPress={() => onRemovePress(id)}
            role="button"
            testID={`remove-${id}`}
          >
            {translate('beneficiaries.adjust-allocation.label.remove')}
          </CoreText.DescriptionLight>
        ) : (
          <CoreText.DescriptionLight plain color="text2" lineHeight="compact" numberOfLines={1}>
            {additionalInfo}
          </CoreText.DescriptionLight>
        )}
      </CoreView>
    </CoreRow>
  );
  // Rounding to two places removes floating-point remains: 0.07 * 100 is 7.000000000000001 and
  // becomes 7. If the slider reports no percent, as for an emptied field, the share is set to 0.
  return (
    <CoreView
      role={isOpen ? 'group' : undefined}
      backgroundColor={isOpen ? 'lightBackground' : undefined}
      paddingHorizontal={isOpen ? undefined : 20}
      testID={`beneficiary-${id}`}
    >
      {isOpen ? (
        <ShareSlider
          steps={STEPS}
          value={round(allocation * 100, 2)}
          onChange={(percent = 0) => onSliceShareChange(id, percent)}
          label={translate('beneficiaries.adjust-allocation.share-of', { name })}
          onSlidingStart={() => props.onSlidingStart(id)}
          onSlidingComplete={props.onSlidingComplete}
          parentScrollViewRef={props.parentScrollViewRef}
          testID={`share-${id}`}
        >
          {who}
        </ShareSlider>
      ) : (
        <CoreRow>
          {who}
          <ShareBox share={allocation} onPress={() => onOpenChange(id)} testID={`open-${id}`} />
        </CoreRow>
      )}
    </CoreView>
  );
}
