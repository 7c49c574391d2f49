import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import * as v from 'valibot';
import { trusted } from '#base/addresses';
import type { Day } from '#base/days';
import { settings } from '#base/settings';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { needed, rsData } from '#core/calls/reply';
import { RestClient } from '#core/calls/rest-client';

const JWTSSO_URL = '/portal-auth/jwtSSO/ssoLogin/';
const MEDIA_URL = '/zorvresearch/dvpublic/getMediaPublications';

/** How the bank introduces its customers to the research platform. */
const introduction = {
  institutionalDivision: 'QWZ',
  signingKeyId: 'QWZ-zorv-best',
  issuerId: 'zjq-asia-wesl-jwt',
} as const;

export const NOT_PRIVATE_CLIENT = 'NOT_PRIVATE_CLIENT';

export interface ResearchVideo {
  readonly publicationId: string;
  readonly title: string;
  readonly summary: string;
  readonly speaker: string;
  readonly publishedOn: Day;
  readonly minutes: number;
  readonly videoUrl: string;
}

const signedOn = v.object({ accessToken: v.string() });
const publications = v.object({
  publications: v.array(
    v.object({
      publicationId: v.string(),
      title: v.string(),
      summary: v.string(),
      speaker: v.string(),
      publishedOn: v.pipe(v.string(), v.isoDate()),
      minutes: v.number(),
      videoUrl: v.string(),
    }),
  ),
});

/** The partner's platform, which knows the customer by a token that the bank has signed for him. */
@Injectable({ providedIn: 'root' })
export class ResearchVideos {
  private readonly bank = inject(AppController);
  private readonly client = inject(RestClient);

  /** Those that may be opened. Nothing for whoever is no private client. */
  getMediaPublications(): Observable<readonly ResearchVideo[] | null> {
    return this.bank.call('research/token', { body: introduction }).pipe(
      map((reply) => needed(rsData(reply).token)),
      switchMap((token) => this.read(JWTSSO_URL, token, signedOn)),
      switchMap(({ accessToken }) => this.read(MEDIA_URL, accessToken, publications)),
      map((all) => all.publications.filter(({ videoUrl }) => trusted(videoUrl))),
      catchError((error: unknown) => {
        if (error instanceof CallFailure && error.customCode === NOT_PRIVATE_CLIENT) return of(null);
        throw error;
      }),
    );
  }

  /** The token goes into a header: addresses are kept in histories and logs. */
  private read<Answer>(path: string, token: string, as: v.GenericSchema<unknown, Answer>) {
    return this.client
      .get(settings.researchPlatform + path, {
        responseType: 'blob',
        headers: { Authorization: `Bearer ${token}` },
      })
      .pipe(
        switchMap((answer) => answer.text()),
        map((text) => v.parse(v.pipe(v.string(), v.parseJson(), as), text)),
      );
  }
}
