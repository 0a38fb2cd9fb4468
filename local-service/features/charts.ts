/*
 * Keeps chart tabs, layouts and templates in memory, one mutable record per customer id, and
 * answers the chart endpoints from it. Each handler reaches that record through `of`, which
 * creates it on first use, so what one request saves the next one reads. Templates are further
 * split by type, each with its own list.
 */
import {
  type AdvancedChartTabsState,
  useGetAdvancedChartLayout,
  useGetAdvancedChartTabs,
  useUpdateAdvancedChartTabs,
} from '@/features/charts/advancedChartTabs';
import {
  useDeleteAdvancedChartTemplate,
  useGetAdvancedChartTemplates,
  useSaveAdvancedChartTemplate,
} from '@/features/charts/advancedChartTemplates';
import { Refusal, type Service } from '../service';

const MOST_TEMPLATES = 10;

type Kept = Omit<AdvancedChartTabsState, 'layoutsByTabId'> & {
  layouts: Map<string, unknown>;
  templates: Map<string, { name: string; content: string }[]>;
};

/** The customer's charts: their tabs, what is drawn in them, and what was saved to be drawn again. */
export function answerCharts(service: Service): void {
  const byCustomer = new Map<number, Kept>();
  const of = ({ customer }: { customer: { id: number } }): Kept => {
    // A fresh record has to be stored right away, because the handlers change what they get here
    // in place.
    const kept = byCustomer.get(customer.id) ?? { selectedTabId: '', tabs: [], layouts: new Map(), templates: new Map() };
    byCustomer.set(customer.id, kept);
    return kept;
  };
  const getTemplates = (request: { customer: { id: number } }, type: string) => {
    const { templates } = of(request);
    const list = templates.get(type) ?? [];
    templates.set(type, list);
    return list;
  };

  service.answer(useGetAdvancedChartTabs, (request) => {
    const { selectedTabId, tabs, layouts } = of(request);
    // Only the selected tab's layout travels with the tabs; the others are fetched one at a time
    // by tab id.
    return { selectedTabId, tabs, layoutsByTabId: layouts.has(selectedTabId) ? { [selectedTabId]: layouts.get(selectedTabId) } : {} };
  });
  service.answer(useGetAdvancedChartLayout, (request) => ({ layout: of(request).layouts.get(request.path.tabId) }));
  service.answer(useUpdateAdvancedChartTabs, (request) => {
    const kept = of(request);
    const { selectedTabId, tabs, updatedLayoutsById } = request.body;
    Object.assign(kept, { selectedTabId, tabs });
    // Only the ids sent are touched: null deletes a layout, and a tab that isn't mentioned keeps
    // its own.
    for (const [id, layout] of Object.entries(updatedLayoutsById)) {
      if (layout === null) kept.layouts.delete(id);
      else kept.layouts.set(id, layout);
    }
  });

  service.answer(useGetAdvancedChartTemplates, (request) => getTemplates(request, request.query.get('type') ?? ''));
  service.answer(useSaveAdvancedChartTemplate, (request) => {
    const { name, type, content } = request.body;
    const list = getTemplates(request, type);
    const existing = list.find((template) => template.name === name);
    // Looking for the name comes before the limit, so a customer with ten templates of a type can
    // still overwrite one, while an eleventh name is refused.
    if (existing) existing.content = content;
    else if (list.length < MOST_TEMPLATES) list.push({ name, content });
    else throw new Refusal(400, { code: 'BusinessException', context: { type: 'MaxTemplatesLimitReached', limit: MOST_TEMPLATES } });
  });
  service.answer(useDeleteAdvancedChartTemplate, (request) => {
    const { name, type } = request.body;
    of(request).templates.set(
      type,
      getTemplates(request, type).filter((template) => template.name !== name),
    );
  });
}
