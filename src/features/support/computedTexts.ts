export const computedTexts = {
  // How many questions a list has is seen from its texts.
  'faq.{}.{}.question': [],
  'faq.{}.{}.answer': [],
  'support-chat.article.{}': ['helpful', 'related', 'thanks'],
  'support-chat.message.{}': ['sending', 'sent', 'error'],
  'support-chat.section.{}': ['active', 'closed'],
  'support-chat.status.{}': ['WORKING_ON_IT', 'AWAITING_RESPONSE', 'AGENT_IS_COMING_SOON'],
};
