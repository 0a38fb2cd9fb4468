import { delay, Time } from '@/core/util/time';
import {
  type PortfolioAnalysis,
  useGeneratePortfolioAnalysis,
  useGeneratePortfolioPieAnalysis,
  useGenerateSocialPieAnalysis,
  useGetPortfolioAnalysis,
  useGetPortfolioPieAnalysis,
  useGetSocialPieAnalysis,
  useSetPortfolioAnalysisDisclaimerConsent,
} from '@/features/portfolio/aiAnalysisEndpoints';
import { getInvestSummary } from '../accountSummaries';
import type { Account } from '../customers';
import { getListing } from '../listings';
import { Refusal, type Service } from '../service';

/** How long writing one takes. */
const WRITING = 2.5 * Time.SECOND;

/** Texts about what customers hold. Each is written once, when it is asked for. */
export function answerAiAnalysis(service: Service): void {
  const { now } = service;
  const consents = new Set<number>();
  const analyses = new Map<string, PortfolioAnalysis>();
  let lastId = 0;

  const keep = (key: string, sections: PortfolioAnalysis['sections'], preview: string): PortfolioAnalysis => {
    const analysis = { id: ++lastId, sections, preview, timeGenerated: now(), timeExpiring: now() + Time.DAY };
    analyses.set(key, analysis);
    return analysis;
  };
  const find = (key: string) => {
    const analysis = analyses.get(key);
    return analysis && analysis.timeExpiring > now() ? analysis : undefined;
  };

  function write(account: Account): PortfolioAnalysis {
    const { cash, open } = getInvestSummary(service, account);
    const positions = open.items
      .map(({ code, value = 0, ppl }) => ({ name: getListing(code)?.fullName ?? code, value: value ?? 0, ppl }))
      .sort((a, b) => b.value - a.value);
    const [largest] = positions;
    if (!largest) throw new Refusal(400, { code: 'NothingToAnalyse' });
    const invested = positions.reduce((sum, { value }) => sum + value, 0);
    const share = Math.round((100 * largest.value) / invested);
    const best = positions.reduce((top, position) => (position.ppl > top.ppl ? position : top), largest);
    const worst = positions.reduce((least, position) => (position.ppl < least.ppl ? position : least), largest);
    const preview = `${largest.name} makes up ${share}% of what you have invested in ${positions.length} ${positions.length === 1 ? 'holding' : 'holdings'}.`;
    return keep(
      `portfolio-${account.id}`,
      [
        { headline: 'In short', highlighted: true, items: [{ type: 'paragraph', text: preview }] },
        {
          headline: 'What moved it',
          items: [
            { type: 'bullet', text: `${best.name} has done best so far.` },
            { type: 'bullet', text: `${worst.name} has done worst.` },
          ],
        },
        {
          headline: 'Spread',
          items: [{ type: 'bullet', text: `${Math.round((100 * invested) / cash.total)}% of the account is invested, the rest is cash.` }],
        },
      ],
      preview,
    );
  }

  service.answerInWords(useGetPortfolioAnalysis, ({ account, customer }) => ({
    consentAccepted: consents.has(customer.id),
    analysis: find(`portfolio-${account.id}`),
  }));
  service.answer(useSetPortfolioAnalysisDisclaimerConsent, ({ customer }) => void consents.add(customer.id));
  service.answerInWords(useGeneratePortfolioAnalysis, async ({ account, customer }) => {
    if (!consents.has(customer.id)) throw new Refusal(403, { code: 'ConsentRequired' });
    await delay(WRITING);
    return write(account);
  });

  const ofPie = (kind: string, pieId: string) =>
    keep(
      `${kind}-${pieId}`,
      [{ headline: 'In short', items: [{ type: 'paragraph', text: 'Its parts move much alike, so it rises and falls as one.' }] }],
      'Its parts move much alike.',
    );
  service.answerInWords(useGetPortfolioPieAnalysis, ({ path }) => ({ analysis: find(`pie-${path.pieId}`) }));
  service.answerInWords(useGeneratePortfolioPieAnalysis, ({ path }) => ({ analysis: ofPie('pie', path.pieId) }));
  service.answerInWords(useGetSocialPieAnalysis, ({ path }) => ({ analysis: find(`social-${path.pieId}`) }));
  service.answerInWords(useGenerateSocialPieAnalysis, ({ path }) => ({ analysis: ofPie('social', path.pieId) }));
}
