/** The JSON services: the address names module, service and what the service works on. */
import * as v from 'valibot';
import { getDateString } from '#base/dates';
import type { ServiceCall, Setting } from './answer';
import { callOf, gather } from './gather';
import { Refusal } from './refusal';
import { checkRequest, cutCode, cutData, rowOf } from './rows';
import type { Sessions } from './sessions';
import type { CallHandler } from './trouble';

/**
 * Null, which also stands for an empty body, becomes an empty record.
 */
const bodySchema = v.nullish(v.record(v.string(), v.unknown()), {});

export function openServices(setting: Setting, sessions: Sessions): CallHandler {
  // Questions to the phone are kept in one table with the services, under names that begin with
  // "phone/".
  const findService = gather<(call: ServiceCall) => unknown>(({ services = {}, phone = {} }) => [
    ...Object.entries(services),
    ...Object.entries(phone).map(([question, answer]) => [`phone/${question}`, answer] as const),
  ]);

  return async (request, path, refusal) => {
    // Split before decoding, so that an encoded slash in an id stays within its part.
    const [module, service, ...uri] = path.split('/').map(decodeURIComponent);
    const name = `${module}/${service}`;
    try {
      const body = await readBody(request);
      const session = sessions.admit(request);
      const query = new URL(request.url).searchParams;
      const row = rowOf(name);
      const answer = findService(name, session);
      const call = callOf(setting, session, name, [body, uri, [...query]]);
      if (row) checkRequest(row, { method: request.method, uri, query, body });
      // A refusal handed in comes after the checks, so that a malformed request still shows, and
      // before the answer, so that the service does nothing.
      if (refusal) throw refusal;
      const data = await answer({ ...call, body, uri, query });
      // A ready response goes out as it is, neither cut nor wrapped.
      if (data instanceof Response) return data;
      return row?.document
        ? Response.json(cutData(row, data))
        : envelope({ success: true, rsData: cutData(row, data) });
    } catch (error) {
      // Errors other than a refusal are passed on, so that a fault doesn't look like a no from the
      // bank.
      if (!(error instanceof Refusal)) throw error;
      const { message, details, status } = error;
      const code = cutCode(rowOf(name), error.code);
      // A reason that the app can't know, it hears in words.
      const why = code === undefined ? { errorMsg: message } : { code };
      // The status is 200 unless the refusal names another, so the app has to look at success.
      return envelope({ success: false, errorData: { ...why, details } }, status);
    }
  };
}

const envelope = (rs: object, status = 200) =>
  Response.json(
    { rs: { ...rs, rsHeader: { currentTime: getDateString(new Date(), 'DD/MM/YYYY') } } },
    { status },
  );

async function readBody(request: Request): Promise<v.InferOutput<typeof bodySchema>> {
  const text = await request.text();
  try {
    // Text that is no JSON and JSON that is no record end in the same refusal.
    return v.parse(bodySchema, text ? JSON.parse(text) : null);
  } catch {
    throw new Refusal('UNREADABLE_BODY', 'The request is not a record in JSON.', { status: 400 });
  }
}
