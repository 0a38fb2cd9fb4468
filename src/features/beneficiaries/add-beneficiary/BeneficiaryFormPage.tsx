/*
 * The frame around either beneficiary form: a scroll view with the submit button. The form passes
 * its fields, whether it was begun, and an entity once it is complete. A press then either submits
 * that entity, after askBeforeSubmit agrees, or makes the fields show what is missing.
 */
import { type ReactNode, type RefObject, useEffect, useId } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useBusy, useEventCallback } from '@/core/util/hooks';
import { useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';
import type { AccountBeneficiary, AccountBeneficiaryEntity } from '../beneficiarySchemas';
import { submitNewBeneficiary } from './submitNewBeneficiary';

export type BeneficiaryFormProps = {
  onBegunChange: (isBegun: boolean) => void;
  /** Whether the customer still wants it. */
  askBeforeSubmit: () => Promise<boolean>;
  onStored: (stored: AccountBeneficiary) => void;
};

type Props = BeneficiaryFormProps & {
  scrollViewRef: RefObject<ScrollViewInstance | null>;
  /** In their order: a press on the button shows what is missing in them. */
  fields: readonly RefObject<CoreInputHandle | null>[];
  /** Something would be lost. */
  isBegun: boolean;
  /** Once nothing is missing. */
  entity: AccountBeneficiaryEntity | false | undefined;
  children: ReactNode;
};

export function BeneficiaryFormPage({ scrollViewRef, fields, isBegun, onBegunChange, entity, askBeforeSubmit, onStored, children }: Props) {
  const translate = useTranslate();
  const form = useId();
  // The parent passes a new function on each render. The effect needs a steady one: otherwise it
  // would report after each render, and the state set by that report would cause the next.
  const noteBegun = useEventCallback(onBegunChange);
  useEffect(() => noteBegun(isBegun), [noteBegun, isBegun]);
  const [isLoading, submit] = useBusy(async (complete: AccountBeneficiaryEntity) => {
    // A refusal ends here, before anything is sent, and leaves the form as it is.
    if (!(await askBeforeSubmit())) return;
    const stored = await submitNewBeneficiary(complete, form);
    // Without a stored beneficiary the parent hears nothing, so the form stays open with its
    // input.
    if (stored) onStored(stored);
  });
  // From a form that was left while it was sent, too: else the same person would be stored twice.
  const isSending = useSubmitAccountBeneficiary.useIsLoading();
  const showWhatIsMissing = () => {
    let isFirst = true;
    // Validates each field, so that all mistakes show at once, but scrolls only to the first
    // invalid one. If the first field is valid and the next two aren't, the second is scrolled to
    // and the third is only marked. A field that isn't mounted yields undefined, which doesn't
    // count as invalid.
    for (const { current } of fields) if (current?.validate({ scrollIntoView: isFirst }) === false) isFirst = false;
  };
  return (
    <CoreScrollView
      ref={scrollViewRef}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 10 }}
      bottomActionsProps={{
        description: translate('beneficiaries.add.next-step'),
        primaryButton: {
          text: translate('beneficiaries.add.submit'),
          faded: !entity,
          loading: isLoading || isSending,
          onPress: entity ? () => submit(entity) : showWhatIsMissing,
          testID: 'submit-beneficiary',
        },
      }}
    >
      {children}
    </CoreScrollView>
  );
}
