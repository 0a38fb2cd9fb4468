import { fireEvent, screen } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { useUpdateFinancialDetailsMutation } from '@/features/customer-details/financialDetails';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { flows } from '@/features/flows/registerFlows';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { verification } from '../registerVerification';

const session = setUpSession({ features: [flows, verification], email: 'greta@example.com' });

test('who has money come from outside of Europe also says why, and all answers are saved together', async () => {
  const save = jest.spyOn(useUpdateFinancialDetailsMutation, 'execute');
  useGetCountries.onDataUpdated((countries) => void countries['CU']!.prohibitedDealers.push('ZELVDE'));
  renderInApp(<></>);
  const documents = { id: { status: 'VERIFIED', expiresSoon: false }, sow: { status: 'REQUIRED', expiresSoon: false } };
  const payload = { customerActivationState: { status: 'ACTIVE', documents, idProvider: null } };
  await session.service.control('event', { customerId: 144, event: 'customer-activation-state', payload });
  await pressButton('Update your information');
  // The page before has "My salary" and "Next" as well.
  await screen.findByText('We ask to keep stolen money out');
  for (const answer of ['My salary', '€25,000 - €50,000', '€10,000 - €25,000', 'Cuba', 'Andorra', 'I work there']) {
    fireEvent.click((await screen.findAllByText(answer)).at(-1)!);
    await pressButton('Next');
    if (answer !== 'Cuba') continue;
    expect(await screen.findByText(translate('Error.unavailableCountry.funds'))).toBeTruthy();
    closeAllAlerts();
  }
  expect(await screen.findByText('Tell us a little more')).toBeTruthy();
  expect(save).toHaveBeenCalledTimes(1);
  const keys = save.mock.calls[0]![0].body.answers.map(({ questionKey }) => questionKey);
  expect(keys).toEqual(['funds-source', 'income', 'savings', 'deposits-flow-country', 'deposits-flow-country-reason']);
});
