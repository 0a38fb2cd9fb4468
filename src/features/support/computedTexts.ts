export const computedTexts = {
  'support-chat.article.{}': ['helpful', 'related', 'thanks'],
  'support-chat.message.{}': ['sending', 'sent', 'error'],
  'support-chat.section.{}': ['active', 'closed'],
  'support-chat.status.{}': ['WORKING_ON_IT', 'AWAITING_RESPONSE', 'AGENT_IS_COMING_SOON'],
};
