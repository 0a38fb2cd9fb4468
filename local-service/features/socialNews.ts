/*
 * Answers the calls for the community's news summary with fixed text, along with the flag that
 * makes it visible and each customer's consent to the disclaimer. The time of the summary is set
 * once, when `answerSocialNews` runs; after that only the set of consents changes.
 */
import { Time } from '@/core/util/time';
import {
  useGetNewsSummaryDisclaimerConsent,
  useGetSocialNewsSummary,
  useSetNewsSummaryDisclaimerConsent,
} from '@/features/social/newsSummary';
import { useGetSocialFeatureFlags } from '@/features/social/socialFeatureFlags';
import type { Service } from '../service';
import { voiceoverUrl } from './voiceOvers';

/**
 * The ids of the sources are gathered into an array, so a single one needs no brackets:
 * `'post-17'` becomes `['post-17']`.
 */
const bullet = (id: string, text: string, ...sourceArticleIds: string[]) => ({ id, type: 'bullet' as const, text, sourceArticleIds });

/** What the community talked about this morning, in a few lines. */
export function answerSocialNews(service: Service): void {
  // Not renewed by later calls: the summary is an hour old at the start and expires 23 hours after
  // it.
  const timeGenerated = service.now() - Time.HOUR;
  service.answer(useGetSocialFeatureFlags, () => ({ data: { isGeneralNewsSummaryVisible: true } }));
  // Held in memory by customer id, so consent is gone after a restart. Consenting twice changes
  // nothing, and there is no way to withdraw.
  const readers = new Set<number>();
  service.answer(useGetNewsSummaryDisclaimerConsent, ({ customer }) => readers.has(customer.id));
  service.answer(useSetNewsSummaryDisclaimerConsent, ({ customer }) => void readers.add(customer.id));
  service.answer(useGetSocialNewsSummary, () => ({
    voiceoverUrl,
    preview: 'A large wind farm is on the grid, at a price that is fixed until 2041. Flour has become dearer again.',
    timeGenerated,
    timeExpiring: timeGenerated + Time.DAY,
    sections: [
      {
        id: 'markets',
        headline: 'Markets',
        type: 'section' as const,
        items: [
          bullet(
            'wind',
            'The coast’s largest wind farm is on the grid. What it earns depends on a price that is fixed until 2041.',
            'post-10',
            'post-12',
          ),
          bullet('flour', 'Bakers report that flour has become dearer again, the third time this year.', 'post-17'),
          bullet('world', 'A fifth of the world’s largest fund lies in ten companies.', 'post-16', 'gone'),
        ],
      },
      {
        id: 'talk',
        headline: 'What customers discuss',
        type: 'section' as const,
        isBordered: true,
        items: [
          {
            id: 'food',
            type: 'paragraph' as const,
            text: 'How many food companies are too many? Opinions are split between three and seven.',
            sourceArticleIds: ['post-1'],
          },
        ],
      },
    ],
  }));
}
