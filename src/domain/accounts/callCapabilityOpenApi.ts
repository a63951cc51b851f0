// Only a service runs this, never the app.

import { z } from 'zod';
import {
  CallCapabilityErrorResponse,
  CallCapabilityRequest,
  CallCapabilityResponse,
} from './callCapability';

export const callCapabilityRequestJsonCodec = CallCapabilityRequest;
export const callCapabilityResponseJsonCodec = CallCapabilityResponse;
export const callCapabilityErrorJsonCodec = CallCapabilityErrorResponse;

/** The schema is made when it is read: the app loads this file as it starts, and never needs it. */
function json(record: z.ZodType) {
  return {
    'application/json': {
      get schema() {
        return z.toJSONSchema(record, { io: 'input' });
      },
    },
  };
}

/** The published description of the endpoint that issues call capabilities. */
export const callCapabilityOpenApi = {
  openapi: '3.1.0',
  info: { title: 'Zandle Call Capability', version: '1.0.0' },
  paths: {
    '/v1/capabilities/calls': {
      post: {
        operationId: 'issueCallCapability',
        requestBody: { required: true, content: json(callCapabilityRequestJsonCodec) },
        responses: {
          200: {
            description: 'A short-lived owner and device-bound call capability.',
            content: json(callCapabilityResponseJsonCodec),
          },
          400: {
            description: 'The request is invalid.',
            content: json(callCapabilityErrorJsonCodec),
          },
          401: {
            description: 'Authentication is required.',
            content: json(callCapabilityErrorJsonCodec),
          },
        },
      },
    },
  },
};
