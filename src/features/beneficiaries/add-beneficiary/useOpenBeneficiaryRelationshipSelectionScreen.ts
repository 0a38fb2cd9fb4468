/*
 * Returns a callback that lets the customer choose a relationship. It waits for the endpoint's
 * options, turns each id into an answer with a translated title, and opens the questionnaire
 * selection screen with them. The present choice and the handling of the new one come from the
 * caller, so no choice is kept here.
 */
import { useWaitUntilEndpointHasResponse } from '@/core/api/useWaitUntilEndpointHasResponse';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { questionnaireAnswerSelectionScreen } from '@/features/customer-details/financialDetailsScreens';
import { useGetBeneficiariesRelationshipOptions } from '../beneficiaryEndpoints';
import { getRelationshipName } from '../dashboard/beneficiaryTexts';

/** `onSubmit` gets the chosen id, and leads away from the choice. */
export function useOpenBeneficiaryRelationshipSelectionScreen() {
  const translate = useTranslate();
  const relationships = useGetBeneficiariesRelationshipOptions({});
  const { waitForResponse } = useWaitUntilEndpointHasResponse(relationships);
  return useEventCallback(async ({ relationship, onSubmit }: { relationship: string; onSubmit: (relationship: string) => unknown }) => {
    const options = await waitForResponse();
    if (!options.ok) return options.error?.handle();
    // An empty `relationship` becomes undefined, so no initial answer is passed; a response
    // without data gives an empty list of answers.
    await questionnaireAnswerSelectionScreen.open({
      question: translate('label.relationship'),
      questionKey: 'sippBeneficiaryRelationship',
      answers: (options.data ?? []).map((id) => ({ id, title: getRelationshipName(translate, id) })),
      buttonText: translate('UIControls.confirm'),
      initialAnswerId: relationship || undefined,
      onNext: onSubmit,
    });
  });
}
