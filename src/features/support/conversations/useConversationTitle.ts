import { useTranslate } from '@/core/l10n/useTranslate';

type Titled = { title?: string | null; metadata?: { liveAgentName?: string } };

/** Of one that nobody has named: whom the customer talks to. */
export function useConversationTitle({ title, metadata }: Titled): string {
  const translate = useTranslate();
  if (title) return title;
  const agentName = metadata?.liveAgentName;
  return (agentName ? translate('support-chat.title.with-agent', { agentName }) : translate('support-chat.title.default')) ?? '';
}
