/*
 * Asks for an address in two steps that share one screen and one way of preparing: 'address',
 * which can search, and 'address-manual'. prepareData settles the country and loads its lookup
 * configuration, the form writes every draft into the step's state, and the output is taken from
 * that state. Where search is disabled, 'address' completes itself with isEnteredManually in place
 * of an address.
 */
import type { CustomerAddress } from '@/core/schemas/customer';
import { AddressForm } from '@/features/customer-details/AddressForm';
import { type AddressLookupConfig, fetchAddressLookupConfig } from '@/features/customer-details/addressLookup';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { useFlowNextButton } from '@/features/flows/FlowNextButton';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { readSetupFacts } from '../answers/setupFacts';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep } from '../flow/createSetupStep';
import { fetchCddRecheckData } from '../setupData';

type Input = { countryCode: string; addressLookupConfig: AddressLookupConfig };
type State = { address?: CustomerAddress };

function AddressStepScreenContent({ route }: FlowStepScreenProps<Input>) {
  const [{ address }, change] = useStepState<State>(route.name);
  const complete = useFlowStepCompleted(route.name);
  return (
    <AddressForm
      {...route.params}
      initialData={address}
      onAddressFormChange={(draft) => change({ address: draft })}
      onSubmit={(next) => {
        // Stored before completing, because the output is read from the step's state and not from
        // the form.
        change({ address: next });
        complete();
      }}
      isLoading={useFlowNextButton({}).loading}
    />
  );
}

const createAddressStep = (name: 'address' | 'address-manual', own: Partial<FlowStepBehaviour> = {}): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenHeaderTitle: 'ORMA.title.personalDetails',
    screenComponent: AddressStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData(state) {
      const facts = await readSetupFacts(state);
      // A recheck starts from the first recorded address, and its country goes before the one in
      // the facts. If none is recorded, the form starts empty with the country from the facts.
      const address = facts.mode === 'cdd-recheck' ? (await fetchCddRecheckData()).addresses[0] : undefined;
      const countryCode = address?.countryCode ?? facts.countryCode;
      // The lookup configuration depends on the country, so there is no form to show without one.
      if (!countryCode) throw new Error(`[${name}] Missing the country of residence`);
      const config = await fetchAddressLookupConfig(countryCode);
      if (!config.ok) throw config.error;
      return { step, input: { countryCode, addressLookupConfig: config.data } satisfies Input, state: { address } satisfies State };
    },
    getOutputFromInputAndState: ({ state: { address } }: { state: State }) => (address ? { step, output: { address } } : undefined),
    ...own,
  });
};

/** Where addresses can't be looked up, nothing is shown of the search. */
const canSearch = ({ addressLookupConfig }: Input) => addressLookupConfig.enabled;

export const addressSteps = {
  address: createAddressStep('address', {
    canCompleteWithoutUserInput: ({ input }) => !canSearch(input as Input),
    getOutputFromInputAndState({ input, state: { address } }: { input: Input; state: State }) {
      // Search off gives the flag; search on gives the address, or undefined while there is none,
      // and then no output.
      const output = canSearch(input) ? address && { address } : { isEnteredManually: true };
      return output && { step: accountSetupSteps.toStepId('address'), output };
    },
  }),
  'address-manual': createAddressStep('address-manual'),
};
