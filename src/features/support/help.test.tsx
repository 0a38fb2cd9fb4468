import { fireEvent, screen, waitFor } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { FAQ } from './faq/FAQ';
import { support } from './registerSupport';
import { VideosPlaylistScreenContent } from './videos/VideosPlaylistScreenContent';
import { VideosScreenContent } from './videos/VideosScreenContent';

const session = setUpSession({ features: [support] });

const isShown = (text: string | RegExp) => screen.getByText(text).closest('[aria-hidden="true"]') === null;

test.each([
  ['isa-allowance', 'What is the ISA allowance?'],
  ['sipp-beneficiaries', 'Who can be a beneficiary?'],
  ['portfolio-transfer-cash-isa', 'What can I transfer?'],
  ['portfolio-transfer-sipp-v2', 'Which pensions can I transfer?'],
  ['portfolio-transfer-uk', 'How does a transfer work?'],
  ['portfolio-transfer-cy', 'How does a transfer work?'],
  ['extended-market-hours', 'When can I trade?'],
  ['interest-on-cash-KORAUK-CASH_ISA', 'Which cash earns interest?'],
  ['interest-on-cash-KORAUK-SIPP', 'Which cash in my pension earns interest?'],
  ['', 'There’s nothing here yet'],
])('the list "%s" begins with "%s"', (id, first) => {
  renderInApp(<FAQ id={id} />);
  expect(screen.getByText(first)).toBeTruthy();
});

test('a question opens to its answer, and the one that was asked for is open already', () => {
  renderInApp(<FAQ id="isa-allowance" initiallyExpandedQuestionNumber={2} />);
  expect([isShown(/^It’s what you may pay/), isShown(/^It’s gone after/)]).toEqual([false, true]);
  fireEvent.click(screen.getByText('What is the ISA allowance?'));
  expect([isShown(/^It’s what you may pay/), isShown(/^It’s gone after/)]).toEqual([true, true]);
});

test('playlists that don’t load can be asked for again', async () => {
  const path = '/youtube-mobile/playlists';
  await session.service.control('answer', { path, status: 500, body: { code: 'InternalError' } });
  renderInApp(<VideosScreenContent />);
  const retry = await screen.findByText('Try again');
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findByText('Investing from the start')).toBeTruthy();
});

test('a link to a video that is further down brings the list there', async () => {
  renderInApp(<VideosPlaylistScreenContent playlistId="first-steps" scrollToVideoId="first-steps-11" />);
  expect(await screen.findByText('12 videos')).toBeTruthy();
  await waitFor(() => expect(screen.getByText('Questions from customers')).toBeTruthy());
});
