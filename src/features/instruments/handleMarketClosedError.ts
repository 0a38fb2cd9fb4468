import { showAlert } from '@/core/ui/components/alerts';
import { handleError } from '@/store/customer/handleError';
import { getMarketClosedMessage } from './getMarketClosedMessage';

/** For an order that is refused while its exchange is closed. */
export function handleMarketClosedError(error: unknown, ticker: string): void {
  const message = getMarketClosedMessage(ticker);
  if (message) showAlert(message);
  else handleError(error);
}
