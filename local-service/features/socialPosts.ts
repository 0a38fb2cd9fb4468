/*
 * Holds what the community has written before anyone logs in, and turns it into stored messages.
 * Posts are written compactly, with ages in hours and comments nested inside them;
 * `createMessages` flattens them into one list in which domains and parent ids carry the
 * structure. It then adds a long generated thread under one post and a short one under a shared
 * pie. Times are relative to the start passed in, so the content looks equally recent whenever the
 * service starts.
 */
import type { z } from 'zod';
import type { LinkPreviewSchema } from '@/core/schemas/linkPreview';
import type { CommentsDomain, SocialImage, VoteDirection } from '@/core/schemas/socialMessages';
import { Time } from '@/core/util/time';
import { drawPhoto } from './socialPeople';

type LinkPreview = z.input<typeof LinkPreviewSchema>;

/**
 * The fields common to all messages, joined with those that depend on `type`. Checking `type` is
 * what gives access to a title, an `originalId` or a parent comment.
 */
export type StoredMessage = {
  id: string;
  authorId: string;
  at: number;
  text: string;
  images?: SocialImage[];
  link?: LinkPreview;
  /** Of those whom one can't log in as. */
  otherVotes: number;
  /** By customer. */
  votes: Map<string, VoteDirection>;
  /**
   * A deleted message stays in the list with this set. The seeded ones have no text of their own
   * and so get an empty one.
   */
  deletedBy?: string;
} & (
  | { type: 'post'; title: string; domain: { type: 'community'; communityId: string } | { type: 'profile'; profileId: string } }
  | { type: 'repost'; originalId: string; domain: { type: 'profile'; profileId: string } }
  | { type: 'comment'; domain: CommentsDomain; parentCommentId?: string }
);

const photo = drawPhoto(1200, 800, '9cc3d5', '3f6f5b');
/**
 * The drawn photo again, in the flat shape that link previews take.
 */
const picture = { url: photo.preview.url, width: 1200, height: 800 };

/** What pages say of themselves, by their address. */
export const linkPreviews: Record<string, LinkPreview> = {
  'https://harbour-times.example/wind-farm-opens': {
    id: 1,
    url: 'https://harbour-times.example/wind-farm-opens',
    type: 'generic',
    title: 'The largest wind farm of the coast is on the grid',
    siteName: 'Harbour Times',
    description: 'Ninety turbines, eleven years after the first plans. What they earn depends on a price that is fixed until 2041.',
    image: picture,
  },
  'https://kitchen-table.example/fees': {
    id: 2,
    url: 'https://kitchen-table.example/fees',
    type: 'generic',
    title: 'What one percent a year costs by the time you are 60',
    siteName: 'Kitchen Table Money',
  },
  'https://chirp.example/tidewatcher/812': {
    id: 3,
    url: 'https://chirp.example/tidewatcher/812',
    type: 'tweet',
    text: 'Three tankers waiting outside again this morning. Nobody is in a hurry at these rates.',
    author: { name: 'tidewatcher', handle: 'tidewatcher' },
    ts: Date.UTC(2026, 10, 4),
  },
};

type Line = {
  /**
   * A person's id from socialPeople.ts, or `ada`, which is replaced by the id passed to
   * `createMessages`.
   */
  by: string;
  /** Hours ago. */
  ago: number;
  text?: string;
  /**
   * Becomes `otherVotes`. It is a balance, so it can be negative, and it counts as 0 when left
   * out.
   */
  votes?: number;
  photo?: boolean;
  /**
   * Has to be an address listed in `linkPreviews`. That record is keyed by plain strings, so the
   * type doesn't catch a misspelt one.
   */
  link?: keyof typeof linkPreviews;
  deletedBy?: string;
};
/**
 * An id is needed only where something refers to the comment; otherwise one is generated.
 */
type Comment = Line & { id?: string; replies?: Comment[] };
/**
 * Without `in`, the post goes to its author's profile instead of a community. `reposts` holds the
 * id of another post in the list and turns the entry into a repost.
 */
type Post = Line & { id: string; in?: string; title?: string; comments?: Comment[]; reposts?: string };

/**
 * The body of `post-11`. It mentions an address, but that post sets no `link`, so its message
 * carries no preview.
 */
const long = `I’ve kept a notebook since the first month. Three things I would tell myself:

*One.* The first year teaches you nothing about returns and everything about yourself. I looked at the app eleven times a day. Now I look on Sundays.

*Two.* Every single share I bought because of a headline is gone, at a loss. What I bought after reading one annual report, cover to cover, is still there. $ALDR was the first.

*Three.* Costs are the only thing you know beforehand. This page has the sum worked out: https://kitchen-table.example/fees

None of this is advice. I was wrong about nearly everything else, and the notebook proves it.`;

/**
 * Not in order of time: `post-2`, six hours old, comes after `post-12`, which is fourteen.
 * Generated comment ids depend on position, so inserting an entry renumbers those that follow;
 * give a comment its own id if something must refer to it.
 */
const posts: readonly Post[] = [
  {
    id: 'post-10',
    in: 'FLNT',
    by: 'tidewatcher',
    ago: 0.4,
    title: 'The wind farm is on the grid',
    text: 'Read the part about the fixed price before you get excited about $FLNT. https://harbour-times.example/wind-farm-opens',
    link: 'https://harbour-times.example/wind-farm-opens',
    votes: 48,
    comments: [
      { by: 'kai', ago: 0.3, text: 'Fixed until 2041 also means nobody can take it away from them.', votes: 12 },
      {
        by: 'oak',
        ago: 0.2,
        text: 'I own a few. I’m not adding any at this price.',
        votes: 5,
        replies: [{ by: 'tidewatcher', ago: 0.1, text: 'Same here.', votes: 2 }],
      },
    ],
  },
  {
    id: 'post-1',
    in: 'dividends',
    by: 'oak',
    ago: 5,
    title: 'How many food companies are too many?',
    text: 'I hold seven. Each of them pays a little more every year, and I can’t tell them apart any more.',
    votes: 31,
    comments: [
      {
        id: 'comment-1',
        by: 'ada',
        ago: 2,
        text: 'I’d rather have one fund and two that I really know. Which two would you keep?',
        votes: 4,
        replies: [
          {
            id: 'reply-1',
            by: 'tidewatcher',
            ago: 0.006,
            text: 'I’d keep the fund and drop two of the single shares.\nSeven food companies do the same job as three, and you’d have fewer of them to follow every quarter.',
            votes: 3,
          },
        ],
      },
      { by: 'moonrocket', ago: 1.5, text: 'SELL EVERYTHING AND BUY NOVACOIN!!!', votes: -24 },
      { by: 'reader-4', ago: 1, deletedBy: 'Zelvio' },
    ],
  },
  {
    id: 'post-11',
    in: 'first-steps',
    by: 'marta',
    ago: 9,
    title: 'What five years of small amounts have taught me',
    text: long,
    votes: 212,
  },
  {
    id: 'post-12',
    in: 'wind',
    by: 'tom',
    ago: 14,
    title: 'From this morning’s ferry',
    text: 'Somebody asked what ninety turbines look like. Like this, and very quiet.',
    photo: true,
    votes: 96,
    comments: [{ by: 'pennybypenny', ago: 13, text: 'My son wants to know how tall they are.', votes: 8 }],
  },
  {
    id: 'post-2',
    by: 'pennybypenny',
    ago: 6,
    title: 'Both children have an account now',
    text: 'The little one chose **$WRLD** because “it is everything”. I couldn’t have said it better.',
    votes: 64,
  },
  {
    id: 'post-13',
    by: 'ines.moreau',
    ago: 24 * 9,
    title: 'Sixty months',
    text: 'Five years of the same £250.00 a month, good weeks and bad ones.',
    votes: 140,
  },
  { id: 'post-3', by: 'tidewatcher', ago: 24, reposts: 'post-13' },
  {
    id: 'post-14',
    in: 'dividends',
    by: 'moonrocket',
    ago: 20,
    title: 'EASY MONEY',
    text: 'Dividends are for grandmothers. Ask me how I made 900 % in a week!!!',
    votes: -61,
  },
  { id: 'post-15', in: 'dividends', by: 'reader-7', ago: 30, title: 'Guaranteed returns', deletedBy: 'Zelvio' },
  {
    id: 'post-16',
    in: 'WRLD',
    by: 'kai',
    ago: 40,
    title: 'What is actually inside $WRLD',
    text: 'I counted: 1,462 companies in 23 countries. The largest ten are a fifth of it. If you hold one of them on its own as well, you hold it twice.',
    votes: 87,
  },
  {
    id: 'post-17',
    in: 'ALDR',
    by: 'marta',
    ago: 50,
    title: 'They have raised the price of flour again',
    text: 'I buy from them every week. Good for $ALDR, I suppose. Less good for my bread.',
    votes: 73,
  },
  {
    id: 'post-18',
    in: 'FLNT',
    by: 'kai',
    ago: 70,
    title: 'Three tankers, no hurry',
    text: 'https://chirp.example/tidewatcher/812',
    link: 'https://chirp.example/tidewatcher/812',
    votes: 15,
  },
  {
    id: 'post-19',
    by: 'ada',
    ago: 80,
    title: 'My first post here',
    text: 'I’ve read along for a year. Thank you all for writing down your mistakes, too.',
    votes: 22,
    comments: [{ by: 'marta', ago: 79, text: 'Welcome! The mistakes are the best part.', votes: 9 }],
  },
  {
    id: 'post-20',
    in: 'zelvio-news',
    by: 'zelvio',
    ago: 100,
    title: 'Pies can follow each other now',
    text: 'Copy a pie, and we tell you when its maker changes it. Nothing happens to yours until you say so.',
    votes: 310,
  },
  {
    id: 'post-21',
    in: 'memes',
    by: 'reader-2',
    ago: 120,
    title: 'Me, explaining funds at dinner',
    text: 'Everybody has suddenly got to be up early.',
    votes: 420,
  },
];

/** Under Marta’s post: enough for a thread without end. */
const MANY = 500;
/**
 * The generated thread goes through these in turn, so with seven of them the eighth comment
 * repeats the first.
 */
const remarks = [
  'This should be the first thing that anybody reads here.',
  'Sundays only. I’ll try that.',
  'Which page of an annual report do you read first?',
  'I started with £10.00 a month and was ashamed of it. I’m not any more.',
  'My notebook says the same, only in worse handwriting.',
  'The part about costs is true. I moved a pension because of it.',
  'Eleven times a day? I’m still there.',
];

/** What the community has said by the time the service starts. `adaId` stands for Ada. */
export function createMessages(startedAt: number, adaId: string): StoredMessage[] {
  const messages: StoredMessage[] = [];
  const toId = (by: string) => (by === 'ada' ? adaId : by);
  // Converts the fields that posts and comments share. An `ago` of 0.4 becomes 24 minutes before
  // the start. Each message gets a Map of its own, so votes on one don't show up on another. The
  // flag is renamed because `photo` is also the picture used below.
  const read = ({ by, ago, text = '', votes = 0, photo: hasPhoto, link, deletedBy }: Line) => ({
    ...{ authorId: toId(by), at: startedAt - ago * Time.HOUR, text, otherVotes: votes, votes: new Map(), deletedBy },
    ...(hasPhoto && { images: [photo] }),
    ...(link && { link: linkPreviews[link] }),
  });

  // Goes depth first: a comment is added before its replies, and they receive its id as their
  // parent. Replies keep the domain of the whole thread, at whatever depth.
  const addComments = (domain: CommentsDomain, comments: readonly Comment[], parentCommentId?: string): void => {
    // The default uses the list's length before this comment is added. The first comment of
    // `post-10` follows one message and becomes `comment-101`. As the list only grows, generated
    // ids don't repeat.
    for (const { id = `comment-${100 + messages.length}`, replies = [], ...line } of comments) {
      messages.push({ ...read(line), id, type: 'comment', domain, parentCommentId });
      addComments(domain, replies, id);
    }
  };

  for (const { id, in: communityId, title = '', comments = [], reposts, ...line } of posts) {
    // Also the place of a repost, and of a post without a community: both belong on their author's
    // own profile.
    const profileId = toId(line.by);
    if (reposts) {
      messages.push({ ...read(line), id, type: 'repost', originalId: reposts, domain: { type: 'profile', profileId } });
      // Reposts end here, so a title or comments written on one would be ignored.
      continue;
    }
    const domain = communityId ? ({ type: 'community', communityId } as const) : ({ type: 'profile', profileId } as const);
    messages.push({ ...read(line), id, type: 'post', title, domain });
    // Comments take the post's domain with its id added, so each records both the place and the
    // thread it belongs to.
    addComments({ ...domain, postId: id }, comments);
  }

  // The post is nine hours old, and comments follow at one a minute: the first a minute after it,
  // the last of 500 about 40 minutes before the start. More than 540 would reach into the future.
  // The 48 matches the number of readers in socialPeople.ts. Votes run from 0 to 22; index 4 gives
  // 28 % 23 = 5. Every fiftieth comment gets a reply, ten altogether, dated 12 minutes before the
  // start and so later than the comments.
  const many = Array.from({ length: MANY }, (_, index) => ({
    by: `reader-${index % 48}`,
    ago: 9 - (index + 1) / 60,
    text: remarks[index % remarks.length]!,
    votes: (index * 7) % 23,
    replies: index % 50 === 49 ? [{ by: 'marta', ago: 0.2, text: 'Thank you!', votes: 3 }] : [],
  }));
  // Community and post repeat what `post-11` says in the list above; if that post moves or is
  // renamed, this has to follow.
  addComments({ type: 'community', communityId: 'first-steps', postId: 'post-11' }, many);
  // These belong to the first pie seeded in socialPies.ts and have no post.
  addComments({ type: 'pie', pieId: '90001' }, [
    { by: 'oak', ago: 30, text: 'I swapped the homes for more wind.', votes: 14 },
    {
      id: 'comment-gilts',
      by: 'tom',
      ago: 26,
      text: 'Why so many gilts?',
      votes: 3,
      replies: [{ by: 'marta', ago: 25, text: 'They let me sleep.', votes: 11 }],
    },
  ]);
  // In the order of adding, not of time; whoever needs the newest first has to sort.
  return messages;
}
