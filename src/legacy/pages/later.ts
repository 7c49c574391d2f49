/** The families that no first screen needs. They come with the sign-on, or when something asks for one of them. */
import '../runtime/later-facade';

import.meta.glob(['./*/*/entry.ts', '!./access/*/entry.ts', '!./accounts/home/entry.ts'], { eager: true });
