/*
 * Finds a help article by its url and reports back that it was viewed or how it was rated. The
 * token that comes with the search result travels inside the Article, so fetchArticle has to come
 * before either report.
 */
import { getUrlPathLastPart } from '@/core/util/urls';
import { markArticleAsRated } from '../chat/supportChatStore';
import {
  getSupportChatArticles,
  markSupportChatArticleAsHelpful,
  markSupportChatArticleAsUnhelpful,
  markSupportChatArticleAsViewed,
} from '../supportChatCalls';

/** With the token that a report on it takes. */
export type Article = { id: number; title: string; interactionAccessToken: string };

/**
 * The numbers are sent as reason_id, so they must match what the service expects. The rating type
 * is built from these keys, which keeps a rating without a number from compiling.
 */
const reasons = { 'not-helpful-and-unknown-related': 0, 'not-helpful-and-not-related': 1, 'not-helpful-but-related': 2 };
export type ArticleRating = 'helpful' | keyof typeof reasons;

/** Nothing when the help centre doesn't know it. */
export async function fetchArticle(articleUrl: string): Promise<Article | undefined> {
  // The last part of the url's path serves as the search text, and the first result is taken for
  // the article.
  const enquiry = getUrlPathLastPart(articleUrl) ?? '';
  const result = await getSupportChatArticles.execute({ body: { enquiry, locale: 'en-us', reference: 'sdk-mobile-uid-customer-id' } });
  const first = result.ok ? result.data.articles[0] : undefined;
  return result.ok && first
    ? { id: first.article_id, title: first.title, interactionAccessToken: result.data.interaction_access_token }
    : undefined;
}

const toBody = ({ id, interactionAccessToken }: Article) => ({ article_id: id, interaction_access_token: interactionAccessToken });

export const markArticleAsViewed = (article: Article) => markSupportChatArticleAsViewed.execute({ body: toBody(article) });

/** One that couldn't be sent may be given again. */
export async function rateArticle(url: string, article: Article, rating: ArticleRating): Promise<void> {
  // A helpful rating has a call of its own and takes no reason; the check also narrows the rating
  // to a key of reasons for the other call.
  const result =
    rating === 'helpful'
      ? await markSupportChatArticleAsHelpful.execute({ body: toBody(article) })
      : await markSupportChatArticleAsUnhelpful.execute({ body: { ...toBody(article), reason_id: reasons[rating] } });
  if (result.ok) markArticleAsRated(url);
}
