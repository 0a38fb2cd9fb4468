import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import {
  type AdvancedChartMessage,
  type AdvancedChartRef,
  type AdvancedChartTemplateType,
  AdvancedChartTemplateTypeSchema,
} from './chartProtocol';

const path = '/rest/v4/chart-preferences/templates' as const;
const type = AdvancedChartTemplateTypeSchema;

export const useGetAdvancedChartTemplates = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAdvancedChartTemplates',
      method: 'GET',
      path,
      payload: { query: { type } },
      response: z.array(z.object({ name: z.string(), content: z.string() })),
    },
  },
  options: { staleAfterMs: Infinity },
});

/** As the service has it now. */
async function readTemplate({ type, name }: { type: AdvancedChartTemplateType; name: string }) {
  const templates = await useGetAdvancedChartTemplates.execute({ query: { type } }, { staleAfterMs: 0 });
  return { isKnown: templates.ok, template: templates.ok ? templates.data.find((each) => each.name === name) : undefined };
}

export const useSaveAdvancedChartTemplate = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'saveAdvancedChartTemplate',
      method: 'PUT',
      path,
      payload: { body: z.object({ name: z.string(), type, content: z.string() }) },
      errors: {
        MaxTemplatesLimitReached: {
          schema: z.object({
            code: z.literal('BusinessException'),
            context: z.object({ type: z.literal('MaxTemplatesLimitReached'), limit: z.number() }),
          }),
        },
      },
    },
    options: { isIdempotent: true },
  },
  isDone: async ({ body }) => (await readTemplate(body)).template?.content === body.content,
});

export const useDeleteAdvancedChartTemplate = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'deleteAdvancedChartTemplate',
      method: 'PUT',
      path: `${path}/delete`,
      payload: { body: z.object({ name: z.string(), type }) },
    },
    options: { isIdempotent: true },
  },
  async isDone({ body }) {
    const { isKnown, template } = await readTemplate(body);
    return isKnown && !template;
  },
});

const fail = (error: { type: string }) => ({ ok: false, error: { name: error.type, message: '' } }) as const;

type Asking = Pick<AdvancedChartMessage<'getTemplates'>, 'data'>;

export async function onGetTemplates({ data }: Asking, chart: AdvancedChartRef): Promise<void> {
  const result = await useGetAdvancedChartTemplates.execute({ query: { type: data.type } });
  chart.current?.setTemplates(data.type, result.ok ? { ok: true, data: result.data } : fail(result.error));
}

export async function onSaveTemplate({ data }: AdvancedChartMessage<'saveTemplate'>, chart: AdvancedChartRef): Promise<void> {
  const result = await useSaveAdvancedChartTemplate.execute({ body: data });
  if (!result.ok && result.error.type === 'MaxTemplatesLimitReached') {
    const { limit } = result.error.info.context;
    showAlert({ message: translate(`advanced-charts.alert.max-templates.${data.type}.description`, { limit }) });
  }
  chart.current?.setTemplateSaveResult(data.type, result.ok ? { ok: true, data: { name: data.name } } : fail(result.error));
}

export async function onDeleteTemplate({ data }: AdvancedChartMessage<'deleteTemplate'>, chart: AdvancedChartRef): Promise<void> {
  const result = await useDeleteAdvancedChartTemplate.execute({ body: data });
  chart.current?.setTemplateDeleteResult(data.type, result.ok ? { ok: true, data: { name: data.name } } : fail(result.error));
}

/** The lists that are held follow what is written. */
export function startKeepingAdvancedChartTemplates(): void {
  useSaveAdvancedChartTemplate.onDidExecute((_answer, { body: { name, type, content } }) => {
    useGetAdvancedChartTemplates.updateData({ query: { type } }, (templates) => {
      const existing = templates.find((template) => template.name === name);
      if (existing) existing.content = content;
      else templates.push({ name, content });
    });
  });
  useDeleteAdvancedChartTemplate.onDidExecute((_answer, { body: { name, type } }) => {
    useGetAdvancedChartTemplates.updateData({ query: { type } }, (templates) => {
      const index = templates.findIndex((template) => template.name === name);
      if (index !== -1) templates.splice(index, 1);
    });
  });
}
