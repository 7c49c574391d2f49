/** The JSON services: the address names module, service and what the service works on. */
import * as v from 'valibot';
import { gather } from './gather';
import { Refusal } from './refusal';
import type { Sessions } from './sessions';

const bodySchema = v.nullish(v.record(v.string(), v.unknown()), {});

export function openServices(sessions: Sessions) {
  const findService = gather((calls) => Object.entries(calls.services ?? {}));
  const findDownload = gather((calls) => Object.entries(calls.downloads ?? {}));

  return async (request: Request, path: string): Promise<Response> => {
    try {
      const session = sessions.admit(request);
      const [module, service, ...uri] = path.split('/').map(decodeURIComponent);
      const find = request.method === 'GET' ? findDownload : findService;
      const answer = find(`${module}/${service}`, session);
      const body = await readBody(request);
      const data = await answer({ session, body, uri, query: new URL(request.url).searchParams });
      return data instanceof Response ? data : envelope({ success: true, rsData: data });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const { code, details, status } = error;
      return envelope({ success: false, errorData: { code, details } }, status);
    }
  };
}

const envelope = (rs: object, status = 200) =>
  Response.json({ rs: { ...rs, rsHeader: { currentTime: new Date().toISOString() } } }, { status });

async function readBody(request: Request): Promise<v.InferOutput<typeof bodySchema>> {
  const text = await request.text();
  try {
    return v.parse(bodySchema, text ? JSON.parse(text) : null);
  } catch {
    throw new Refusal('UNREADABLE_BODY', 'The request is not a record in JSON.', { status: 400 });
  }
}
