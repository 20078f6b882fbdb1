import { IncomingMessage, ServerResponse } from 'node:http';
import express, { type Express } from 'express';

/**
 * Express gives each request and answer another prototype, after which the engine handles them five
 * times as slowly. Servers with this `bauart` make them with the right one from the start.
 */
export function webanwendung(): Express {
  const web = express().disable('x-powered-by');
  class Anfrage extends IncomingMessage {}
  class Antwort extends ServerResponse {}
  web.request = Object.setPrototypeOf(Anfrage.prototype, web.request);
  web.response = Object.setPrototypeOf(Antwort.prototype, web.response);
  return web;
}

/** Options for every server of the application. */
export const bauart = ({ request, response }: Express) => ({
  IncomingMessage: request.constructor as typeof IncomingMessage,
  ServerResponse: response.constructor as typeof ServerResponse,
});
