/*
 * Shows a help article's web page and asks below it whether it helped. Two things load side by
 * side: the page itself, and the article's record, without which no question appears and nothing
 * can be rated. Answers gather in a ref while the questions move from "helpful" through "related"
 * to "thanks". When the component unmounts, one rating goes out, or a dismissal is logged if
 * nothing was answered.
 */
import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { OpenInTabButton } from '@/core/documents/OpenInTabButton';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useEventCallback } from '@/core/util/hooks';
import { followWithinPage } from '@/core/util/openUrl';
import { AddressPage } from '@/platform/AddressPage';
import { SupportChatErrorState } from '../chat/SupportChatErrorState';
import { useSupportChatStore } from '../chat/supportChatStore';
import { type Article, type ArticleRating, fetchArticle, markArticleAsViewed, rateArticle } from './articles';

/**
 * The second answer is asked for just after a "no" to the first, so related stays undefined for a
 * helpful article and for a customer who left in between.
 */
type Feedback = { helpful: boolean; related?: boolean };

/**
 * For example, { helpful: false } gives "not-helpful-and-unknown-related", and { helpful: false,
 * related: true } gives "not-helpful-but-related". Undefined has to be told apart before the last
 * line, which would take it for a "no".
 */
export function getArticleRating({ helpful, related }: Feedback): ArticleRating {
  if (helpful) return 'helpful';
  if (related === undefined) return 'not-helpful-and-unknown-related';
  return related ? 'not-helpful-but-related' : 'not-helpful-and-not-related';
}

/** What is asked next; "thanks" closes by itself, and with nothing there is no row. */
type Question = 'helpful' | 'related' | 'thanks';
const THANKS_TIME = 2000;

/** An article of the help centre, and whether it helped: the answer is sent when the customer leaves. */
export function SupportChatBotArticleScreenContent({ articleUrl, conversationId }: { articleUrl: string; conversationId: string }) {
  const [article, setArticle] = useState<Article>();
  const [question, setQuestion] = useState<Question>();
  const [page, setPage] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [hasMovedOn, setHasMovedOn] = useState(false);
  // A ref, since nothing drawn depends on it: it is read when the customer leaves.
  const feedback = useRef<Feedback>(undefined);
  // The 0 and the empty title stand in until the record is there; the events below that use these
  // facts are sent only once it is.
  const facts = { articleId: article?.id ?? 0, articleLink: articleUrl, articleTitle: article?.title ?? '', conversationId };

  // Turns false when the page fails or the record has been found. A retry sets the page back to
  // "loading", which turns it true again if the record is still missing, and so the effect asks
  // once more. A record already found isn't fetched twice.
  const isAsked = page !== 'failed' && !article;
  useEffect(() => {
    if (!isAsked) return;
    // Set by the cleanup, so that an answer arriving after the customer left, or for an earlier
    // url, changes nothing and isn't counted as opened.
    let isGone = false;
    void fetchArticle(articleUrl).then((found) => {
      if (isGone || !found) return;
      setArticle(found);
      // An article already marked as rated brings up no question, though its opening is still
      // reported.
      if (!useSupportChatStore.getState().ratedArticles.has(articleUrl)) setQuestion('helpful');
      void markArticleAsViewed(found);
      AmplitudeLogger.logEvent('support-chat-answer-bot-article-opened', {
        conversationId,
        articleId: found.id,
        articleLink: articleUrl,
        articleTitle: found.title,
      });
    });
    return () => void (isGone = true);
  }, [articleUrl, conversationId, isAsked]);

  // The cleanup below runs this on unmount. It goes through useEventCallback to read the page and
  // article of that moment; a plain function in the dependencies would run the cleanup after every
  // render.
  const leave = useEventCallback(() => {
    if (!feedback.current) {
      if (article) AmplitudeLogger.logEvent('support-chat-answer-bot-article-dismissed', facts);
      return;
    }
    // The answer counts just when the page has loaded and the record is known. The set is looked
    // at again because the article may have been marked as rated since the question appeared.
    if (page !== 'shown' || !article || useSupportChatStore.getState().ratedArticles.has(articleUrl)) return;
    const rating = getArticleRating(feedback.current);
    void rateArticle(articleUrl, article, rating);
    AmplitudeLogger.logEvent('support-chat-answer-bot-article-rated', { ...facts, userRating: rating });
  });
  useEffect(() => leave, [leave]);

  // Leaving before the time is up clears the timer. Setting the question to undefined collapses
  // the row.
  useEffect(() => {
    if (question !== 'thanks') return;
    const timer = setTimeout(() => setQuestion(undefined), THANKS_TIME);
    return () => clearTimeout(timer);
  }, [question]);

  // A "no" to "helpful" stores { helpful: false } and asks "related"; a "yes" to that stores {
  // helpful: false, related: true } and gives thanks. Since the first "no" is stored at once,
  // leaving before the second answer still sends it.
  const answer = (isYes: boolean) => {
    feedback.current = question === 'related' ? { helpful: false, related: isYes } : { helpful: isYes };
    setQuestion(question === 'helpful' && !isYes ? 'related' : 'thanks');
  };

  // Takes the place of the web page, so a retry mounts that page afresh and loads it again. The
  // state and the answers here outlast this.
  if (page === 'failed') return <SupportChatErrorState loading={false} onRetry={() => setPage('loading')} />;
  return (
    <CoreView flex={1}>
      <CoreView flex={1}>
        <AddressPage
          url={articleUrl}
          aria-label={article?.title}
          onLoad={() => setPage('shown')}
          onError={() => setPage('failed')}
          onNavigate={followWithinPage}
          onMoveOn={() => setHasMovedOn(true)}
          style={{ flex: 1 }}
        />
        {page === 'loading' && <Loader {...fillParent} />}
      </CoreView>
      {hasMovedOn && <OpenInTabButton url={articleUrl} />}
      <CoreAnimations.Collapsible collapsed={!question} collapseDuration={300}>
        <FeedbackQuestion question={question ?? 'thanks'} onAnswer={answer} />
      </CoreAnimations.Collapsible>
    </CoreView>
  );
}

/**
 * The key on the fade makes each question a new element, so its text fades in anew. While the row
 * collapses the question is already undefined, and the caller passes "thanks" so that the text
 * doesn't vanish before the row does.
 */
function FeedbackQuestion({ question, onAnswer }: { question: Question; onAnswer: (isYes: boolean) => void }) {
  const translate = useTranslate();
  return (
    <CoreRow
      gap={10}
      minHeight={64}
      margin={10}
      paddingHorizontal={20}
      paddingVertical={12}
      borderRadius={20}
      backgroundColor="altBackground"
    >
      <CoreAnimations.FadeIn key={question} style={{ flex: 1 }}>
        <CoreText.ContentRegular lineHeight="compact">{translate(`support-chat.article.${question}`)}</CoreText.ContentRegular>
      </CoreAnimations.FadeIn>
      {question !== 'thanks' && (
        <>
          <CoreButton.SecondarySmall hug text={translate('UIControls.No')} onPress={() => onAnswer(false)} />
          <CoreButton.SecondarySmall hug text={translate('UIControls.Yes')} onPress={() => onAnswer(true)} />
        </>
      )}
    </CoreRow>
  );
}
