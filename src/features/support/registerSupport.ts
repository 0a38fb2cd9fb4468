import { onAfterLogIn, onReturnToApp } from '@/store/session/sessionSteps';
import './faqFlyout';

const fetchChatWidgetData = async () => (await import('./fetchChatWidgetData')).fetchChatWidgetData();

/** Called once at start-up. */
export function registerSupport(): void {
  onAfterLogIn(fetchChatWidgetData);
  onReturnToApp(fetchChatWidgetData);
}
