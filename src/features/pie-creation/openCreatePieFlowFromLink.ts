import { type CreatePieFlowOptions, openCreateAndNavigateToPie } from './openCreatePieFlow';

export const openCreatePieFlowFromLink = async (options: CreatePieFlowOptions): Promise<void> =>
  void (await openCreateAndNavigateToPie(options));
