/** Those who want to hear of something. */
export class Listeners<News> {
  private readonly all = new Set<(news: News) => void>();

  /** Listens until the returned function is called. */
  add(listener: (news: News) => void): () => void {
    const own = (news: News) => listener(news);
    this.all.add(own);
    return () => this.all.delete(own);
  }

  tell(news: News): void {
    for (const listener of [...this.all]) if (this.all.has(listener)) listener(news);
  }
}
