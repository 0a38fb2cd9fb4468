import { fireEvent, screen } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { instruments } from '@/features/instruments/registerInstruments';
import { useCustomerStore } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { checkNonAppropriatenessTestAwareness } from './nonAppropriatenessTestAwareness';

setUpSession({ features: [instruments] });

test('German customers are told before they order something simple, until they want no more of it', async () => {
  await fetchInstrumentsByTickers(['ALDR_EQ', 'NVCF_EQ']);
  renderInApp(<></>);
  expect(await checkNonAppropriatenessTestAwareness(['ALDR_EQ'])).toBe(true);

  useCustomerStore.setState({ dealer: 'ZELVDE' });
  expect(await checkNonAppropriatenessTestAwareness(['NVCF_EQ'])).toBe(true);
  expect(await checkNonAppropriatenessTestAwareness(['ALDR_EQ'], undefined, () => false)).toBe(false);
  const answer = checkNonAppropriatenessTestAwareness(['NVCF_EQ', 'ALDR_EQ']);
  await screen.findByText(/whether this suits you/);
  await delay(450);
  fireEvent.click(screen.getByText(/tell me again/));
  await delay(450);
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  expect(await answer).toBe(true);
  expect(await checkNonAppropriatenessTestAwareness(['ALDR_EQ'])).toBe(true);
});
