import { TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { createEndpointErrorDescriptor } from './endpointErrors';

/** A route that declares it handles the demand for a second factor itself; elsewhere the demand is answered for all. */
export const TwoFactorAuthenticationRequired = createEndpointErrorDescriptor({ schema: TwoFactorAuthErrorSchema });
