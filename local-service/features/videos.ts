/*
 * Plays the part of a video channel: lists playlists, serves their videos in pages and draws a
 * thumbnail for each. A video has no record beyond its title and description; its id, its date and
 * its picture all follow from its place in the playlist. The page answer hands out thumbnail
 * addresses, which the last endpoint then serves by number.
 */
import { Time } from '@/core/util/time';
import { getPlaylistVideos, getVideoPlaylists } from '@/features/support/videoEndpoints';
import { Refusal, type Service } from '../service';
import { toEndpoint } from './documents';

/**
 * Each video is a pair of title and description. Putting one in anywhere but at the end shifts the
 * ids, dates and pictures of those after it.
 */
const playlists = [
  {
    id: 'first-steps',
    title: 'Investing from the start',
    videos: [
      [
        'What is a fund?',
        'One purchase, thousands of companies. How that works, what it costs, and when a single share is the better choice.',
      ],
      ['Your first share', 'From the search to the order, step by step. You need one pound and three minutes.'],
      ['When prices fall', 'They will. What history says about waiting, selling and buying more.'],
      ['What a dividend is', 'Why companies share what they earn, and when the money arrives.'],
      ['Orders, explained', 'Market, limit and stop: which one does what.'],
      ['Spreading the risk', 'Not all eggs in one basket, and how many baskets are enough.'],
      ['What inflation does', 'Why money that lies still gets less.'],
      ['Costs add up', 'Half a percent a year, over thirty years.'],
      ['Reading a chart', 'What it shows, and what it can’t.'],
      ['Currencies and you', 'Why a share in dollars moves twice.'],
      ['Thinking in decades', 'A plan for those who don’t want to look every day.'],
      ['Questions from customers', 'You asked, we answer.'],
    ],
  },
  {
    id: 'around-the-app',
    title: 'Around the app',
    videos: [
      ['Make your first pie', 'Several shares as one, with a plan of its own.'],
      ['Bring your portfolio along', 'How a transfer from another broker works.'],
    ],
  },
];

/**
 * The number of colors sets how soon they repeat; the modulo below follows the length of the list.
 */
const colors = ['#4A3FE0', '#0E7C58', '#B45309', '#1F6FB2'];
/**
 * The same number gives the same picture. Number 7 takes the fourth color, a circle at 160 and a
 * curve that ends at 102. The remainders by 4, 5 and 6 differ, so a picture as a whole comes back
 * only after 60.
 */
const drawThumbnail = (number: number) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 286" width="480" height="286">
<rect width="480" height="286" fill="${colors[number % colors.length]}"/><circle cx="${120 + 40 * (number % 6)}" cy="150" r="90" fill="#fff" opacity="0.14"/>
<path d="M0 230C90 ${200 - 12 * (number % 5)} 150 250 240 170S400 90 480 ${60 + 14 * (number % 4)}" fill="none" stroke="#fff" stroke-width="6" opacity="0.6"/></svg>`;

/** The playlists of the app's channel. */
export function answerVideos(service: Service): void {
  const { now } = service;
  // Taken once, so that publishing dates stay the same from request to request. The first video is
  // two weeks older than this, the third six.
  const start = now();
  service.answerInWords(getVideoPlaylists, () => ({
    items: playlists.map(({ id, title }) => ({ id, snippet: { title, description: '' } })),
  }));
  service.answerInWords(getPlaylistVideos, ({ query, headers }) => {
    const playlist = playlists.find(({ id }) => id === query.get('playlistId'));
    if (!playlist) throw new Refusal(404, { code: 'PlaylistNotFound' });
    // The page token is simply the index of the next video, and a request without one starts at
    // the beginning.
    const from = Number(query.get('pageToken') ?? 0);
    // Five to a page unless asked otherwise: the twelve videos of the first playlist come as 0 to
    // 4, 5 to 9 and 10 to 11, with the tokens 5 and 10 between them. The last page has no token,
    // which ends the paging.
    const end = from + Number(query.get('maxResults') ?? 5);
    return {
      items: playlist.videos.slice(from, end).map(([title = '', description = ''], index) => ({
        snippet: {
          title,
          description,
          resourceId: { videoId: `${playlist.id}-${from + index}` },
          publishedAt: new Date(start - (from + index + 1) * 2 * Time.WEEK).toISOString(),
          thumbnails: { high: { url: `http://${headers.host}/live/thumbnails/${from + index}` } },
        },
      })),
      nextPageToken: end < playlist.videos.length ? String(end) : undefined,
      pageInfo: { totalResults: playlist.videos.length },
    };
  });
  // The number comes from the path as text and is turned back before drawing.
  service.answerAnyone(toEndpoint('/thumbnails/:number'), ({ path, respond }) => {
    const { number } = path as Record<string, string>;
    respond.writeHead(200, { 'Content-Type': 'image/svg+xml' }).end(drawThumbnail(Number(number)));
  });
}
