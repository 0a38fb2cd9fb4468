import { type CreatePieFlowOptions, openCreateAndNavigateToPie } from './useOpenCreatePie';

export const openCreatePieFlowFromLink = async (options: CreatePieFlowOptions): Promise<void> =>
  void (await openCreateAndNavigateToPie(options));
