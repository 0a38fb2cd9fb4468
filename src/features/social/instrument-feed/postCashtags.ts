/*
 * Works out which instruments a post is about, from the id of its author and the cashtags in its
 * text. The prefix of news profiles serves both ways: to build an id from a cashtag and to read
 * the cashtag back.
 */
import { useMemo } from 'react';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { uniq } from '@/core/util/collections';
import { useTickersByCashtag } from '@/features/instruments/instrumentsStore';
import { CashtagRegex } from '../messages/messageTextConverters';

const NEWS = 'news_';
const GENERAL_NEWS = 'news_general';
const MOST = 3;

export const getIsNewsPost = (post: FeedMessage): boolean => getBaseMessage(post).author.id.startsWith(NEWS);

/** The profile under which an instrument's news are posted. */
export const getNewsProfileId = (cashtag: string): string => NEWS + cashtag;

export function getPostCashtags(post: FeedMessage, tickersByCashtag: Readonly<Record<string, string>>) {
  const { text, author } = getBaseMessage(post);
  // The id `news_B` gives B as the subject.
  const subject = getIsNewsPost(post) && author.id !== GENERAL_NEWS ? [author.id.slice(NEWS.length)] : [];
  const named = Array.from(text.matchAll(CashtagRegex), ([, cashtag = '']) => cashtag);
  // `hasOwn` keeps out names that every object inherits, such as `constructor`.
  const known = uniq([...subject, ...named]).filter((cashtag) => Object.hasOwn(tickersByCashtag, cashtag));
  return { cashtagsToRender: known.slice(0, MOST), restCount: Math.max(0, known.length - MOST) };
}

/** What a post is about, for the chips beneath it. */
export function usePostCashtags(post: FeedMessage): ReturnType<typeof getPostCashtags> {
  const tickersByCashtag = useTickersByCashtag();
  // Computed anew only when the post or the map of tickers is another object.
  return useMemo(() => getPostCashtags(post, tickersByCashtag), [post, tickersByCashtag]);
}
