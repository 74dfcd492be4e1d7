import { randomUUID } from 'node:crypto';
import { DatabaseSync, type SQLOutputValue } from 'node:sqlite';
import type { FastifyInstance } from 'fastify';
import { deleteAgain, type DeletedAccount } from '../../services/accounts.ts';
import { createServices } from '../../services/main.ts';
import { openStore } from '../../services/store.ts';
import { Time } from './time.ts';

type Rows = Record<string, SQLOutputValue>[];
type Backup = { at: number; tables: Map<string, Rows> };

/** The services' database, which can be reset to an earlier state while they run. */
class DataFile {
  /** The name of a database in memory, which the services open too. */
  readonly name = `file:${randomUUID()}?mode=memory&cache=shared`;
  readonly #data = new DatabaseSync(this.name, { enableForeignKeyConstraints: false });
  readonly #backups: Backup[] = [];

  #rows = (table: string): Rows => this.#data.prepare(`SELECT * FROM ${table}`).all();

  backUp(at: number): void {
    const names = this.#data.prepare("SELECT name FROM sqlite_schema WHERE type = 'table'").all();
    const tables = new Map(names.map(({ name }) => [String(name), this.#rows(String(name))]));
    this.#backups.push({ at, tables });
  }

  /**
   * Resets the database to the backup that `choice` picks, and gives the backup's time. Multiples of 4 pick the first
   * backup, which is nearly empty.
   */
  fallBack(choice: number): number | undefined {
    const backup = this.#backups[choice % 4 ? choice % this.#backups.length : 0];
    if (!backup) return undefined;
    const deletedAccounts = this.#rows('deletedAccounts') as DeletedAccount[];
    this.#data.exec('BEGIN');
    for (const [table, rows] of backup.tables) {
      this.#data.exec(`DELETE FROM ${table}`);
      for (const row of rows) {
        const values = Object.values(row);
        this.#data.prepare(`INSERT INTO ${table} VALUES (${values.map(() => '?').join()})`).run(...values);
      }
    }
    this.#data.exec('COMMIT');
    const store = openStore(this.name);
    deleteAgain(store, deletedAccounts);
    store.close();
    return backup.at;
  }

  close(): void {
    this.#data.close();
  }
}

/** What all devices of a random test share: the time, the random numbers and the services. */
export type World = {
  time: Time;
  random: () => number;
  services: FastifyInstance;
  dataFile: DataFile;
  /** The codes that were sent by SMS, by phone number. */
  codes: Map<string, string>;
  /** Logs what happens, with the option `--log`. */
  note(...words: unknown[]): void;
};

export const BEGIN = '2026-03-02T09:00:00+08:00';

export function createWorld(note: World['note'] = () => {}): World {
  const codes = new Map<string, string>();
  const onCode = (phone: string, code: string) => codes.set(phone, code);
  const dataFile = new DataFile();
  const services = createServices({ dataFile: dataFile.name, isDevelopment: true, onCode });
  services.addHook('onClose', async () => dataFile.close());
  return { time: new Time(BEGIN), random: () => 0, services, dataFile, codes, note };
}
