import { Time } from '@/core/util/time';
import type { Service } from '../service';
import { getSocial } from './socialModel';
import { drawPerson, drawPhoto } from './socialPeople';

/** Hours ago, about what, and where it stood. */
const news: [ago: number, cashtag: string, title: string, siteName: string, text: string][] = [
  [
    3,
    'FLNT',
    'Flintlake’s wind farm delivers its first power',
    'Harbour Times',
    'Ninety turbines went on the grid on Tuesday. $FLNT says the price is fixed until 2041.',
  ],
  [
    27,
    'FLNT',
    'Why the coast waits for cables, not for turbines',
    'The Grid',
    'Eleven parks are ready to be built. None has a date for its cable.',
  ],
  [51, 'FLNT', 'Energy companies to publish what they pay for land', 'Morning Ledger', 'The new rule begins in April.'],
  [5, 'ALDR', 'A mill that runs on weather', 'The Grain Letter', '$ALDR opens its third bakery, and buys its flour a year ahead.'],
  [30, 'CDNC', 'Robots learn to knead', 'Workshop Weekly', '$CDNC has sold its first arms to bakeries, $ALDR among them.'],
];

/** What newspapers write: each instrument's news have an author of their own. */
export function answerInstrumentNews(service: Service): void {
  const { people, messages } = getSocial(service);
  for (const [index, [ago, cashtag, title, siteName, text]] of news.entries()) {
    const authorId = `news_${cashtag}`;
    const url = `https://news.example/${index}`;
    people.set(authorId, { id: authorId, username: 'News', avatarUrl: drawPerson('646b7c'), isCompanyAccount: true });
    messages.set(`news-${index}`, {
      id: `news-${index}`,
      authorId,
      at: service.now() - ago * Time.HOUR,
      type: 'post',
      domain: { type: 'community', communityId: cashtag },
      title,
      text,
      link: {
        id: 100 + index,
        url,
        type: 'generic',
        title,
        siteName,
        image: drawPhoto(600, 400, '9cc3d5', ['3f6f5b', 'b0904f', '5d7e93'][index % 3]!).original,
      },
      otherVotes: 4 * (index + 1),
      votes: new Map(),
    });
  }
}
