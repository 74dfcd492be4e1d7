import { randomUUID } from 'node:crypto';
import { DatabaseSync, type SQLOutputValue } from 'node:sqlite';
import type { FastifyInstance } from 'fastify';
import { deleteAgain, type DeletedAccount } from '../../services/accounts.ts';
import { createServices } from '../../services/main.ts';
import { openStore } from '../../services/store.ts';
import { Time } from './time.ts';

type Rows = Record<string, SQLOutputValue>[];
type Backup = { at: number; tables: Map<string, Rows> };

/** The services' database, with backups that can be restored while the services run. */
class DataFile {
  /** The services open the database by this name, too, so that they share it with this class. */
  readonly name = `file:${randomUUID()}?mode=memory&cache=shared`;
  readonly #data = new DatabaseSync(this.name, { enableForeignKeyConstraints: false });
  readonly #backups: Backup[] = [];

  #rows = (table: string): Rows => this.#data.prepare(`SELECT * FROM ${table}`).all();

  backUp(at: number): void {
    const names = this.#data.prepare("SELECT name FROM sqlite_schema WHERE type = 'table'").all();
    const tables = new Map(names.map(({ name }) => [String(name), this.#rows(String(name))]));
    this.#backups.push({ at, tables });
  }

  /** Restores the backup that the random number `choice` picks, and returns when it was made. */
  restore(choice: number): number | undefined {
    const isFirst = choice % 4 === 0; // often the first backup, which is nearly empty
    const backup = this.#backups[isFirst ? 0 : choice % this.#backups.length];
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

  /** As when the learner signs this device out from another one, for which the services want a code. */
  endSessionOn(device: string): void {
    this.#data.prepare("DELETE FROM signIns WHERE device ->> 'deviceId' = ?").run(device);
  }

  close(): void {
    this.#data.close();
  }
}

/** What all devices share. */
export type World = {
  time: Time;
  random: () => number;
  services: FastifyInstance;
  dataFile: DataFile;
  smsCodesByPhone: Map<string, string>;
  log(...words: unknown[]): void;
};

export const BEGIN = '2026-03-02T09:00:00+08:00';

export function createWorld(log: World['log'] = () => {}): World {
  const smsCodesByPhone = new Map<string, string>();
  const onCode = (phone: string, code: string) => smsCodesByPhone.set(phone, code);
  const dataFile = new DataFile();
  const services = createServices({ dataFile: dataFile.name, isDevelopment: true, onCode });
  services.addHook('onClose', async () => dataFile.close());
  return { time: new Time(BEGIN), random: () => 0, services, dataFile, smsCodesByPhone, log };
}
