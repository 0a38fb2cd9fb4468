/*
 * Builds the two setup steps in which the customer goes through registration documents. Preparing
 * a step fetches its documents and translates its texts into the step's input; the screen lists
 * them and keeps the ticked ids in the step's state. On completion the ticks are checked once
 * more, a consent request runs where the step has one, and the documents become the output.
 * Outside the setup mode no documents are fetched.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useConsentOmnibusBankAccount } from '@/core/api/sharedEndpoints';
import { call, spawn } from '@/core/centralStore/effects';
import { openDocument } from '@/core/documents/openDocument';
import { localisationStore } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { RegistrationDocumentItem } from '@/core/schemas/registrationDocuments';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { capitalise } from '@/core/util/text';
import { type RegistrationDocumentsListType, useGetRegistrationDocumentsByType } from '@/features/customer-details/setupEndpoints';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { setCannotGoBackFromStepAfterNextPush } from '@/features/flows/trimGraphPath';
import { useStepState } from '@/features/flows/useStepState';
import { fetchOrReuseCustomerCountryOfResidence } from '@/store/customer/fetchOrReuseCustomerCountryOfResidence';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';

type Input = { title: string; items: readonly RegistrationDocumentItem[]; nextButtonText: string };
/**
 * The ids of ticked checkboxes; absent until the first tick, which counts as none.
 */
type State = { agreed?: readonly string[] };

/** What the customer has to tick themselves. */
const getIsAgreed = ({ items }: Input, { agreed = [] }: State) => items.every(({ type, id }) => type !== 'checkbox' || agreed.includes(id));

/**
 * Items of other types open nothing. A localized document whose text has no translation opens with
 * an empty text.
 */
function open(item: RegistrationDocumentItem, title: string): void {
  if (item.type === 'document-localized')
    openDocument({ type: 'localized', title, text: translate(item.text.key, item.text.params) ?? '' });
  if (item.type === 'document-webview' || item.type === 'external-link') openDocument({ type: 'webview', title, url: item.url });
}

function DocumentsStepScreenContent({ route }: FlowStepScreenProps<Input>) {
  const { title, items, nextButtonText } = route.params;
  const translateText = useTranslate();
  // The ticks live in the step's state under the route's name, not in the component, because the
  // step's output is worked out from them too.
  const [state, change] = useStepState<State>(route.name);
  const { agreed = [] } = state;
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={title} />}
      nextButtonCustomText={nextButtonText}
      isNextEnabled={getIsAgreed(route.params, state)}
      onNextPress={useFlowStepCompleted(route.name)}
    >
      <CoreView marginHorizontal={-DefaultScrollViewPadding}>
        {items.map((item) => {
          const { id, type, name } = item;
          // An item whose name has no translation shows its id.
          const text = capitalise(translateText(name.key, name.params) ?? id);
          if (type === 'plain-text' || type === 'info') {
            return (
              <CoreText.ContentLight key={id} marginHorizontal={DefaultScrollViewPadding} marginVertical={10}>
                {text}
              </CoreText.ContentLight>
            );
          }
          // Plain text and info have returned above, so what is left besides checkboxes is a
          // document or link that opens on press. Opening it isn't recorded and isn't needed to go
          // on.
          if (type !== 'checkbox')
            return (
              <ListItem.Master
                key={id}
                testID={id}
                title={text}
                rightIcon="direction-direction-forward-thickness-default"
                bottomSeparator
                onPress={() => open(item, text)}
              />
            );
          const isOn = agreed.includes(id);
          // A new array each time, never a change to the old one: with a and b ticked, pressing a
          // leaves [b], and pressing c gives [a, b, c].
          const next = isOn ? agreed.filter((other) => other !== id) : [...agreed, id];
          return <ListItem.Master key={id} testID={id} title={text} checkbox selected={isOn} onPress={() => change({ agreed: next })} />;
        })}
      </CoreView>
    </FlowStepContent>
  );
}

/**
 * Throws where the request fails instead of returning the result, so preparing the step fails
 * rather than showing a list without its documents.
 */
async function getRegistrationDocumentsByType(listType: RegistrationDocumentsListType): Promise<RegistrationDocumentItem[]> {
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const countryOfResidence = await fetchOrReuseCustomerCountryOfResidence();
  const result = await useGetRegistrationDocumentsByType.execute({ path: { listType }, query: { language, countryOfResidence } });
  if (!result.ok) throw result.error;
  return result.data.documents;
}

/**
 * The properties in own are spread last and so replace the defaults here, while getTexts and
 * consent are taken out first and don't reach createSetupStep.
 */
const createDocumentsStep = (
  name: 'terms-and-policies' | 'omnibus-bank-account',
  listType: RegistrationDocumentsListType,
  { getTexts, consent, ...own }: Partial<FlowStepBehaviour> & { getTexts: () => Omit<Input, 'items'>; consent?: () => Promise<boolean> },
): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenComponent: DocumentsStepScreenContent as FlowStepBehaviour['screenComponent'],
    // The texts are looked up here, when the step is prepared, and not when the module loads. An
    // empty list of items counts as agreed, so in other modes nothing has to be ticked. The state
    // starts empty, without ticks.
    async prepareData(state) {
      assertIsFlow(state, 'account-setup', name);
      const isSetup = state.customFlowSaveableData.mode === 'setup';
      const items = isSetup ? await getRegistrationDocumentsByType(listType) : [];
      return { step, input: { ...getTexts(), items } satisfies Input, state: {} };
    },
    *getOutputFromInputAndState({ input, state }: { input: Input; state: State }) {
      // The disabled button already asks for the ticks; this check also covers completion by
      // another way. It ends without an output, as a refused consent does.
      if (!getIsAgreed(input, state)) return void showAlert(translate('ORMA.step.documents.missing'));
      // The order matters: only a consent that succeeded reaches the spawn, so after a failed one
      // the way back stays as it was and the customer can press again.
      if (consent) {
        if (!(yield* call(consent))) return undefined;
        yield* spawn(setCannotGoBackFromStepAfterNextPush);
      }
      return { step, output: { items: input.items } };
    },
    onWillAppear: () => AmplitudeLogger.logEvent(`${step}-opened`),
    onDidCompleteLogging: (after) => logSetupStep(name, after),
    ...own,
  });
};

/**
 * The second name is the service's own for the list of documents, and it differs from the step's
 * name for the omnibus account.
 */
export const documentSteps = {
  'terms-and-policies': createDocumentsStep('terms-and-policies', 'terms-and-policies', {
    screenHeaderTitle: 'ORMA.title.termsAndConditions',
    getTexts: () => ({ title: translate('ORMA.step.terms-and-policies.title'), nextButtonText: translate('UIControls.iConfirm') }),
    // Who repeats a test has agreed long ago.
    canCompleteWithoutUserInput(_entry, state) {
      assertIsFlow(state, 'account-setup', 'terms-and-policies');
      return state.customFlowSaveableData.mode !== 'setup';
    },
  }),
  'omnibus-bank-account': createDocumentsStep('omnibus-bank-account', 'omnibus-account-documents', {
    screenHeaderTitle: ' ',
    getTexts: () => ({ title: translate('ORMA.step.omnibus-bank-account.title'), nextButtonText: translate('UIControls.next') }),
    // Handles its own error before it answers false, so the step can simply stop without another
    // message.
    async consent() {
      const result = await withPrepareFlowStepLoader(() => useConsentOmnibusBankAccount.execute({}));
      if (!result.ok) result.error.handle();
      return result.ok;
    },
  }),
};
