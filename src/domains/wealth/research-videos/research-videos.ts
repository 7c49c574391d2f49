import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import * as v from 'valibot';
import { trusted } from '#base/addresses';
import type { Day } from '#base/days';
import { settings } from '#base/settings';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { RestClient } from '#core/calls/rest-client';

const JWTSSO_URL = '/portal-auth/jwtSSO/ssoLogin/';
const MEDIA_URL = '/zorvresearch/dvpublic/getMediaPublications';

/** How the bank introduces its customers to the research platform. */
const introduction = { institutionalDivision: 'QWZ', signingKeyId: 'QWZ-zorv-best' } as const;

/** Whom it names as the issuer of the token for each of the partner's doors. */
const issuers = { [JWTSSO_URL]: 'zjq-asia-wesl-jwt', [MEDIA_URL]: 'zjq-video-jwt-wesl' } as const;

const NOT_PRIVATE_CLIENT = 'NOT_PRIVATE_CLIENT';

/** There is none without its title and its address. */
export interface ResearchVideo {
  readonly title: string;
  readonly videoUrl: string;
  readonly summary?: string | undefined;
  readonly speaker?: string | undefined;
  readonly publishedOn?: Day | undefined;
  readonly minutes?: number | undefined;
}

const told = v.fallback(v.optional(v.string()), undefined);

const publication = v.object({
  title: v.string(),
  videoUrl: v.string(),
  summary: told,
  speaker: told,
  publishedOn: v.fallback(v.optional(v.pipe(v.string(), v.isoDate())), undefined),
  minutes: v.fallback(v.optional(v.number()), undefined),
});

/** One that can't be read takes none of the others away. */
const publications = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ publications: v.array(v.fallback(v.nullable(publication), null)) }),
);

/** The partner's platform, which knows the customer by tokens that the bank has signed for him. */
@Injectable({ providedIn: 'root' })
export class ResearchVideos {
  private readonly bank = inject(BankService);
  private readonly client = inject(RestClient);

  /** Those that may be opened. Nothing for whoever is no private client. */
  getMediaPublications(): Observable<readonly ResearchVideo[] | null> {
    return this.read(JWTSSO_URL).pipe(
      switchMap(() => this.read(MEDIA_URL)),
      map((text) =>
        v
          .parse(publications, text)
          .publications.flatMap((video) => (video && trusted(video.videoUrl) ? video : [])),
      ),
      catchError((error: unknown) => {
        if (error instanceof CallFailure && error.customCode === NOT_PRIVATE_CLIENT) return of(null);
        throw error;
      }),
    );
  }

  /** The token goes into a header: addresses are kept in histories and logs. */
  private read(path: keyof typeof issuers): Observable<string> {
    return this.bank.call('research/token', { body: { ...introduction, issuerId: issuers[path] } }).pipe(
      map((reply) => needed(reply.token)),
      switchMap((token) =>
        this.client.get(settings.researchPlatform + path, {
          responseType: 'blob',
          headers: { Authorization: `Bearer ${token}` },
        }),
      ),
      switchMap((answer) => answer.text()),
    );
  }
}
