/*
 * Shows the instruments list as a screen of its own, with title and button, and logs its opening.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { ShareLendingInstrumentsListParams } from '../shareLendingScreens';
import { ShareLendingInstrumentsList } from './ShareLendingInstrumentsList';

export function ShareLendingInstrumentsListScreenContent({ listType = 'most-borrowed' }: ShareLendingInstrumentsListParams) {
  // Logs the resolved type, so opening without one counts as 'most-borrowed'.
  useEffect(() => AmplitudeLogger.logEvent('instruments-list-screen-open', { listType }), [listType]);
  return <ShareLendingInstrumentsList listType={listType} sourceScreen="shareLendingInstrumentsList" shouldShowTitle shouldShowButton />;
}
